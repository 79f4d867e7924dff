#pragma once

#include "expression/nodes/CExpression.h"

#include <optional>

class CPrintObject;

// A call of IsFirst, IsLast or RemoveDuplicates. The object in which the call stands must outlive its evaluations.
class CPrintExpressionFooBs : public CExpression
{
public:
    // The owner and the argument may be null. An empty result means that the call has no value.
    using Function = std::optional<bool> (*)(CPrintObject* owner, CExpression* argument, int count);

    // Null for a name that is no print function.
    static Function Find(const QString& name);

    CPrintExpressionFooBs(Function function, CPrintObject* owner, CExpressionHolder argument, int count)
        : m_function(function), m_owner(owner), m_argument(std::move(argument)), m_count(count)
    {
    }

    ExpressionType GetResultType() const override { return ExpressionType::Bool; }
    bool Evaluate(const CTypedValuePtr& target) override;

private:
    Function m_function;
    CPrintObject* m_owner;
    CExpressionHolder m_argument;
    int m_count;
};
