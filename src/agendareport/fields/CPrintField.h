#pragma once

#include "agendareport/data/PrintedItems.h"
#include "expression/nodes/CExpression.h"

#include <type_traits>

namespace Zadeve {

// A word that may follow an object of the agenda in an expression, and what it reads.
struct CPrintField
{
    template<auto member> static CPrintField Make(const ZnChar* name);

    const ZnChar* name = nullptr;
    ExpressionType type = ExpressionType::None;
    // For a field that leads to another object, this is that object's kind.
    ItemTp subObjectKind = ItemTp::Unknown;
    // Reads the field into a target of the field's type. Returns false for an object of another kind.
    bool (*read)(const CExpressionTypedRoot& object, const CTypedValuePtr& target) = nullptr;
};

// An expression node that reads a field of the object which another node yields. It has no value without that object.
class CPrintExpressionBase : public CExpression
{
public:
    CPrintExpressionBase(CExpressionHolder object, const CPrintField& field)
        : m_object(std::move(object)), m_field(field)
    {
    }

    bool Evaluate(const CTypedValuePtr& target) override;
    ExpressionType GetResultType() const override { return m_field.type; }

protected:
    const CPrintField& GetField() const { return m_field; }

private:
    const CExpressionHolder m_object;
    const CPrintField m_field;
};

// An expression node for a field whose value is another object, or null.
class CPrintExpressionSubObject : public CPrintExpressionBase
{
public:
    using CPrintExpressionBase::CPrintExpressionBase;

    int GetObjectKind() const override { return static_cast<int>(GetField().subObjectKind); }
};

// Expressions hold objects by plain pointers, and only ever read through them.
inline CExpressionTypedRoot* ToExpressionObject(const CExpressionTypedRoot* item)
{
    return const_cast<CExpressionTypedRoot*>(item);
}

template<class Member> struct CMemberParts;
template<class Class, class Type> struct CMemberParts<Type Class::*>
{
    using Item = Class;
    using Value = Type;
};

template<auto member> CPrintField CPrintField::Make(const ZnChar* name)
{
    using Item = typename CMemberParts<decltype(member)>::Item;
    using Value = typename CMemberParts<decltype(member)>::Value;

    CPrintField field{name};
    if constexpr (std::is_pointer_v<Value>) {
        field.type = ExpressionType::Object;
        field.subObjectKind = std::remove_pointer_t<Value>::Kind;
    } else if constexpr (std::is_same_v<Value, bool>) {
        field.type = ExpressionType::Bool;
    } else {
        field.type = std::is_same_v<Value, QCString> ? ExpressionType::String : ExpressionType::Date;
    }
    field.read = [](const CExpressionTypedRoot& object, const CTypedValuePtr& target) {
        // A variable may hold any object by the time that its field is read.
        const Item* const item = dynamic_cast<const Item*>(&object);
        if (!item)
            return false;
        if constexpr (std::is_pointer_v<Value>)
            return target.SetFromObjectPointer(ToExpressionObject(item->*member));
        else if constexpr (std::is_same_v<Value, bool>)
            return target.SetFromInt(item->*member);
        else if constexpr (std::is_same_v<Value, QCString>)
            return target.SetFromString(item->*member);
        else
            return target.SetFromDate(item->*member);
    };
    return field;
}

} // namespace Zadeve
