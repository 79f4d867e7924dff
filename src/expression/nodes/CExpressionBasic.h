#pragma once

#include "expression/nodes/CExpression.h"

// A constant of an expression, and the variable that assignments change: it takes the type
// of what it is given. A compound assignment keeps the wider of both types.
class CExpressionBasic : public CExpression
{
public:
    // Without a value.
    CExpressionBasic() = default;
    // The empty value of a type.
    explicit CExpressionBasic(ExpressionType type) : m_value(type) {}
    explicit CExpressionBasic(CExpressionVariant value) : m_value(std::move(value)) {}
    // A copy of the variable.
    explicit CExpressionBasic(const CTypedValuePtr& variable) : m_value(variable) {}
    // An int, a double, a QCString, ...: every type that a variable can have.
    template<class T, std::enable_if_t<std::is_constructible_v<CTypedValuePtr, T*>, int> = 0>
    explicit CExpressionBasic(T value) : m_value(CTypedValuePtr(&value)) {}

    const CExpressionVariant& GetValue() const { return m_value; }
    // A number, cut to its whole part, or a text's number; 0 for the other types.
    int GetInt() const;
    // A number or a text; empty for the other types.
    QCString GetText() const;

    bool Evaluate(const CTypedValuePtr& target) override { return target.SetFromValue(m_value.GetTypedPtr()); }
    bool EvaluateInto(CExpressionScratchValue& value) override;
    ExpressionType GetResultType() const override { return m_value.GetType(); }
    bool AssignFrom(CExpression& source, AssignmentCode code) override;
    void Visit(CExpressionBindingList& list) override;
    CGuid GetClassGuid() const override { return {0xDFA84A53, 0x3DEE3F65, 0x3C7F3A94, 0x0B849F72}; }

private:
    friend class CExpressionUndoScope;

    bool ApplyAssignment(CExpressionScratchValue& value, AssignmentCode code);

    CExpressionVariant m_value;
};
