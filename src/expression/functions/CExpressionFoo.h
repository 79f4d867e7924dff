#pragma once

#include "base/core/CArrayCount.h"
#include "expression/nodes/CExpression.h"

// The arguments of a call, in order. Copies share them until one of them changes.
using CExpressionArgumentArray = CArrayCount<CExpressionHolder>;

// A call of a built-in function. Arguments beyond those that a function knows are ignored;
// a missing one, or one without a value, leaves the call without a value.
//
// A function with a fixed result type overrides Evaluate. A function whose type depends on its arguments overrides
// GetResultType and EvaluateInto, and lets its Evaluate call EvaluateAs.
class CExpressionFoo : public CExpression
{
public:
    explicit CExpressionFoo(ExpressionType type) : m_type(type) {}

    ExpressionType GetResultType() const override { return m_type; }

    CExpressionArgumentArray& GetArguments() { return m_arguments; }

protected:
    int GetCount() const { return m_arguments.size(); }
    ExpressionType GetTypeOf(int index) const
    {
        return index < GetCount() ? m_arguments.at(index)->GetResultType() : ExpressionType::None;
    }

    // Evaluates an argument and converts it to T. Returns false when the argument is missing or has no value.
    template<class T> bool Read(int index, T& value) const
    {
        return index < GetCount() && m_arguments.at(index)->EvaluateAs(CTypedValuePtr(&value));
    }
    // Like Read, but a missing argument leaves value unchanged and gives true.
    template<class T> bool ReadOptional(int index, T& value) const { return index >= GetCount() || Read(index, value); }
    // Evaluates an argument in its own type. When it has no value, the result is false and value is the empty value of
    // its type.
    bool ReadValue(int index, CExpressionScratchValue& value) const
    {
        if (index < GetCount() && m_arguments.at(index)->EvaluateInto(value))
            return true;
        value.SetType(value.GetType());
        return false;
    }
    // Evaluates an argument as a truth value. A missing argument, or one without a value, counts as false.
    bool ReadFlag(int index) const
    {
        int flag = 0;
        return index < GetCount() && m_arguments.at(index)->EvaluateAs({ExpressionType::Bool, &flag}) && flag != 0;
    }

private:
    CExpressionArgumentArray m_arguments;
    ExpressionType m_type;
};
