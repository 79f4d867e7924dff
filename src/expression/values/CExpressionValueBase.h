#pragma once

#include "expression/values/CTypedValuePtr.h"
#include "expression/values/ValueOrder.h"

// Base of the values that can be compared, such as a sort key in a report or the last value of a field.
// CExpressionValueHolder creates one for a type, and it is then filled through GetTypedPtr. The base itself holds no
// value.
class CExpressionValueBase
{
public:
    virtual ~CExpressionValueBase() = default;

    virtual ExpressionType GetType() const { return ExpressionType::None; }
    // Returns a pointer through which the value can be read and written.
    virtual CTypedValuePtr GetTypedPtr() { return {}; }

    // Values of different types are unequal, and are ordered by their type.
    virtual bool IsEqual(const CExpressionValueBase& other) const { return GetType() == other.GetType(); }
    virtual bool IsLess(const CExpressionValueBase& other) const { return GetType() < other.GetType(); }
    // Like IsLess, but digits in texts compare as numbers.
    virtual bool IsLessNatural(const CExpressionValueBase& other) const { return IsLess(other); }
};

template<class T, ExpressionType type> class CExpressionValueType : public CExpressionValueBase
{
public:
    explicit CExpressionValueType(const T& value = T()) : m_value(value) {}

    ExpressionType GetType() const override { return type; }
    // A truth value is stored as an int, and is handed out as a Long.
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
