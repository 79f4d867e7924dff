#include "expression/nodes/CExpressionBasic.h"

#include "expression/nodes/Arithmetic.h"
#include "expression/nodes/CExpressionBindingList.h"
#include "expression/nodes/CExpressionUndoScope.h"

namespace {

int WidthOf(ExpressionType type)
{
    int width = 0;
    VisitValueType(type, [&width](auto constant) {
        width = sizeof(ValueOf<decltype(constant)>);
        return true;
    });
    return width;
}

// Returns the type in which a compound assignment is calculated, which is also the variable's type afterwards.
ExpressionType GetAssignmentType(ExpressionType variable, ExpressionType value)
{
    const bool isReal =
        variable == ExpressionType::Float || variable == ExpressionType::Double || variable == ExpressionType::Currency;
    bool keeps = false;
    if (value == ExpressionType::Bool)
        keeps = IsNumber(variable);
    else if (IsWholeNumber(value))
        keeps = isReal || variable == ExpressionType::Fraction
                || (IsWholeNumber(variable) && WidthOf(variable) > WidthOf(value));
    else if (value == ExpressionType::Fraction)
        keeps = isReal;
    else if (value == ExpressionType::Float)
        keeps = variable == ExpressionType::Double;
    return keeps ? variable : value;
}

bool IsNumberOrText(ExpressionType type)
{
    return IsNumber(type) || type == ExpressionType::String;
}

constexpr ExpressionOperator operators[] = {
    ExpressionOperator::None,
    ExpressionOperator::Add,
    ExpressionOperator::Subtract,
    ExpressionOperator::Multiply,
    ExpressionOperator::Divide,
    ExpressionOperator::BitAnd,
    ExpressionOperator::BitOr,
};

} // namespace

void CExpressionBasic::SetValue(CExpressionVariant value)
{
    CExpressionUndoScope::Note(*this);
    m_value = std::move(value);
}

int CExpressionBasic::GetInt() const
{
    int number = 0;
    if (IsNumberOrText(m_value.GetType()))
        CTypedValuePtr(&number).SetFromValue(m_value.GetTypedPtr());
    return number;
}

QCString CExpressionBasic::GetText() const
{
    QCString text;
    if (m_value.GetType() == ExpressionType::Currency)
        text = m_value.As<CCurrency>().ToText();
    else if (IsNumberOrText(m_value.GetType()))
        CTypedValuePtr(&text).SetFromValue(m_value.GetTypedPtr());
    return text;
}

bool CExpressionBasic::EvaluateInto(CExpressionScratchValue& value)
{
    value = m_value;
    return m_value.GetType() != ExpressionType::None;
}

bool CExpressionBasic::AssignFrom(CExpression& source, AssignmentCode code)
{
    CExpressionUndoScope::Note(*this);
    CExpressionScratchValue value;
    if (!source.EvaluateInto(value)) {
        // Assigning a source without a type clears the variable. Any other failed evaluation leaves it unchanged.
        if (value.GetType() == ExpressionType::None && code == AssignmentCode::Set)
            m_value.Clear();
        return false;
    }
    if (code != AssignmentCode::Set)
        return ApplyAssignment(value, code);
    if (IsReference(value.GetType())) {
        value.ConvertTo(ExpressionType::Pointer);
        SetOwner(source.GetOwnerOfLastValue());
    }
    m_value = std::move(value);
    return true;
}

bool CExpressionBasic::ApplyAssignment(CExpressionScratchValue& value, AssignmentCode code)
{
    if (value.GetType() == ExpressionType::Bool)
        value.As<int>() = value.As<int>() != 0;
    const ExpressionType type = GetAssignmentType(m_value.GetType(), value.GetType());
    CExpressionVariant variable = m_value;
    if (!variable.ConvertTo(type) || !value.ConvertTo(type))
        return false;
    const bool isDone = VisitValueType(type, [&](auto constant) {
        using T = ValueOf<decltype(constant)>;
        T result{};
        const bool hasResult = Calculate(operators[static_cast<int>(code)], variable.As<T>(), value.As<T>(), result);
        if (hasResult)
            variable.As<T>() = result;
        return hasResult;
    });
    if (isDone)
        m_value = std::move(variable);
    return isDone;
}

void CExpressionBasic::Visit(CExpressionBindingList& list)
{
    CExpressionBasic* copy = list.Find(this);
    if (!copy) {
        copy = new CExpressionBasic;
        list.Append(this, copy);
    }
    copy->m_value = m_value;
    copy->SetOwner(GetOwner());
}
