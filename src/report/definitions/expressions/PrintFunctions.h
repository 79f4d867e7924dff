#pragma once

#include "expression/nodes/CExpression.h"

#include <optional>

class CPrintObject;

// A call of a print function; the object that it stands in outlives its evaluations.
class CPrintExpressionFooBs : public CExpression
{
public:
    // Owner and argument may be null. Nothing stands for no value.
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
