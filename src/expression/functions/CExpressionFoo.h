#pragma once

#include "base/core/CArrayCount.h"
#include "expression/nodes/CExpression.h"

// The arguments of a call, in order. Copies share them until one of them changes.
using CExpressionArgumentArray = CArrayCount<CExpressionHolder>;

// A call of a built-in function. Arguments beyond those that a function knows are ignored;
// a missing one, or one without a value, leaves the call without a value.
//
// A function of a fixed type overrides Evaluate. One whose type depends on its arguments
// overrides GetResultType and EvaluateInto; its Evaluate is EvaluateAs.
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

    // The argument as a value of the variable's type.
    template<class T> bool Read(int index, T& value) const
    {
        return index < GetCount() && m_arguments.at(index)->EvaluateAs(CTypedValuePtr(&value));
    }
    // An argument that may be missing: value then stays as it is.
    template<class T> bool ReadOptional(int index, T& value) const { return index >= GetCount() || Read(index, value); }
    // In the argument's own type; the empty value of that type when there is none.
    bool ReadValue(int index, CExpressionScratchValue& value) const
    {
        if (index < GetCount() && m_arguments.at(index)->EvaluateInto(value))
            return true;
        value.SetType(value.GetType());
        return false;
    }
    // Without a value it counts as false.
    bool ReadFlag(int index) const
    {
        int flag = 0;
        return index < GetCount() && m_arguments.at(index)->EvaluateAs({ExpressionType::Bool, &flag}) && flag != 0;
    }

private:
    CExpressionArgumentArray m_arguments;
    ExpressionType m_type;
};
