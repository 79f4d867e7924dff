#include "expression/values/CExpressionVariant.h"

#include "expression/values/ValueOrder.h"

#include <algorithm>
#include <memory>
#include <new>

void CExpressionVariant::CreateObject()
{
    switch (m_type) {
    case ExpressionType::Currency: As<CCurrency>().SetValue(CCurrency::Null); break;
    case ExpressionType::String: new (m_payload) QCString; break;
    case ExpressionType::Date: new (m_payload) COleDateTime; break;
    case ExpressionType::Bytes: new (m_payload) BlockHolder(new CByteBlock); break;
    default: break;
    }
}

void CExpressionVariant::CopyObject(const CExpressionVariant& other)
{
    switch (other.m_type) {
    case ExpressionType::String: new (m_payload) QCString(other.As<QCString>()); break;
    case ExpressionType::Date: new (m_payload) COleDateTime(other.As<COleDateTime>()); break;
    default: {
        const CByteBlock& block = *other.As<BlockHolder>();
        auto copy = std::make_unique<CByteBlock>();
        copy->Assign(block.GetData(), block.GetSize());
        new (m_payload) BlockHolder(std::move(copy));
    }
    }
    m_type = other.m_type;
}

void CExpressionVariant::Destroy()
{
    switch (m_type) {
    case ExpressionType::String: As<QCString>().~QCString(); break;
    case ExpressionType::Date: As<COleDateTime>().~COleDateTime(); break;
    default: As<BlockHolder>().~BlockHolder(); break;
    }
}

CTypedValuePtr CExpressionVariant::GetTypedPtr() const
{
    // CTypedValuePtr has no read-only form, so the const is cast away.
    void* const payload = const_cast<std::byte*>(m_payload);
    switch (m_type) {
    case ExpressionType::None: return {};
    case ExpressionType::Bytes: return {m_type, static_cast<BlockHolder*>(payload)->get()};
    default: return {m_type, payload};
    }
}

void CExpressionVariant::AssignFromTypedPtr(const CTypedValuePtr& variable)
{
    CExpressionVariant copy(variable.type);
    copy.GetTypedPtr().SetFromValue(variable);
    *this = std::move(copy);
}

bool CExpressionVariant::ConvertTo(ExpressionType type)
{
    if (type == m_type)
        return true;
    CExpressionVariant converted(type);
    if (!converted.GetTypedPtr().SetFromValue(GetTypedPtr()))
        return false;
    *this = std::move(converted);
    return true;
}

bool CExpressionVariant::IsEqual(const CExpressionVariant& other) const
{
    if (m_type != other.m_type)
        return false;
    const bool differs = VisitValueType(m_type,
        [&](auto type) { return !(As<ValueOf<decltype(type)>>() == other.As<ValueOf<decltype(type)>>()); });
    return !differs;
}

bool CExpressionVariant::IsLess(const CExpressionVariant& other) const
{
    if (m_type != other.m_type)
        return m_type < other.m_type;
    return VisitValueType(m_type,
        [&](auto type) { return IsValueLess(As<ValueOf<decltype(type)>>(), other.As<ValueOf<decltype(type)>>()); });
}

bool CGlobalUniqueItem::IsEqual(const CGlobalUniqueItem& other) const
{
    return std::equal(m_values.begin(), m_values.end(), other.m_values.begin(), other.m_values.end(),
        [](const auto& a, const auto& b) { return a.IsEqual(b); });
}

bool CGlobalUniqueItem::IsLess(const CGlobalUniqueItem& other) const
{
    if (m_values.size() != other.m_values.size())
        return m_values.size() < other.m_values.size();
    return m_values < other.m_values;
}
