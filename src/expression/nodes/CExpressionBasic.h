#pragma once

#include "expression/nodes/CExpression.h"

// A node that holds a value. It serves both as a constant and as a variable that assignments change. A plain assignment
// gives it the type of the new value; a compound one such as += keeps the wider of the two types.
class CExpressionBasic : public CExpression
{
public:
    // Makes a node without a value.
    CExpressionBasic() = default;
    // Makes a node with the empty value of the type.
    explicit CExpressionBasic(ExpressionType type) : m_value(type) {}
    explicit CExpressionBasic(CExpressionVariant value) : m_value(std::move(value)) {}
    // Makes a node with a copy of the variable's value.
    explicit CExpressionBasic(const CTypedValuePtr& variable) : m_value(variable) {}
    // Accepts every C++ type that a CTypedValuePtr can point to, such as int, double and QCString.
    template<class T, std::enable_if_t<std::is_constructible_v<CTypedValuePtr, T*>, int> = 0>
    explicit CExpressionBasic(T value) : m_value(CTypedValuePtr(&value))
    {
    }

    const CExpressionVariant& GetValue() const { return m_value; }
    // Stores the value as it is, where an assignment may convert it. Either can be undone.
    void SetValue(CExpressionVariant value);
    // Returns the whole part of a number, or the number that a text begins with. Other types give 0.
    int GetInt() const;
    // Returns a number or a text as text. Other types give an empty text.
    QCString GetText() const;

    bool Evaluate(const CTypedValuePtr& target) override { return target.SetFromValue(m_value.GetTypedPtr()); }
    bool EvaluateInto(CExpressionScratchValue& value) override;
    ExpressionType GetResultType() const override { return m_value.GetType(); }
    bool AssignFrom(CExpression& source, AssignmentCode code) override;
    void Visit(CExpressionBindingList& list) override;
    CGuid GetClassGuid() const override { return {0xDFA84A53, 0x3DEE3F65, 0x3C7F3A94, 0x0B849F72}; }

private:
    friend class CExpressionChanges;

    bool ApplyAssignment(CExpressionScratchValue& value, AssignmentCode code);

    CExpressionVariant m_value;
};
