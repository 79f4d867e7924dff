#pragma once

#include "expression/values/CTypedValuePtr.h"
#include "expression/values/ValueOrder.h"

// A value that sorts: a key of a report's items, or what a field last held. Made empty for
// a type by CExpressionValueHolder and filled through GetTypedPtr. This base has no value.
class CExpressionValueBase
{
public:
    virtual ~CExpressionValueBase() = default;

    virtual ExpressionType GetType() const { return ExpressionType::None; }
    // The value as a variable.
    virtual CTypedValuePtr GetTypedPtr() { return {}; }

    // Values of different types are unequal and go by their type.
    virtual bool IsEqual(const CExpressionValueBase& other) const { return GetType() == other.GetType(); }
    virtual bool IsLess(const CExpressionValueBase& other) const { return GetType() < other.GetType(); }
    // Numbers in texts count as numbers.
    virtual bool IsLessNatural(const CExpressionValueBase& other) const { return IsLess(other); }
};

template<class T, ExpressionType type> class CExpressionValueType : public CExpressionValueBase
{
public:
    explicit CExpressionValueType(const T& value = T()) : m_value(value) {}

    ExpressionType GetType() const override { return type; }
    // A truth value is written as the integer that it is.
    CTypedValuePtr GetTypedPtr() override
    {
        return {type == ExpressionType::Bool ? ExpressionType::Long : type, &m_value};
    }

    bool IsEqual(const CExpressionValueBase& other) const override
    {
        return type == other.GetType() && m_value == ValueIn(other);
    }
    bool IsLess(const CExpressionValueBase& other) const override
    {
        return type == other.GetType() ? IsValueLess(m_value, ValueIn(other)) : type < other.GetType();
    }

protected:
    const T& GetValue() const { return m_value; }
    static const T& ValueIn(const CExpressionValueBase& other)
    {
        Q_ASSERT(other.GetType() == type);
        return static_cast<const CExpressionValueType&>(other).m_value;
    }

private:
    T m_value;
};

class CExpressionValueString : public CExpressionValueType<QCString, ExpressionType::String>
{
public:
    bool IsLessNatural(const CExpressionValueBase& other) const override
    {
        return GetType() == other.GetType() ? IsTextLessNatural(GetValue(), ValueIn(other)) : IsLess(other);
    }
};
