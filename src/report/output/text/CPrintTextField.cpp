#include "report/output/text/CPrintTextField.h"

#include "report/output/formats/PatternFormats.h"
#include "report/output/text/TextFields.h"

QCString CPrintTextField::FormatValue(const CTypedValuePtr& value, const ZnChar* formatOverride, ExpressionType& type)
{
    if (m_object)
        m_format->PrepareForObject(*m_object);
    return m_format->Format(value, type, formatOverride);
}

CPrintTextFieldHolder CreateExpressionField(CExpressionHolder expression, unsigned flags)
{
    if (!expression)
        return {};
    const ExpressionType type = expression->GetResultType();
    if (type == ExpressionType::None)
        return std::make_unique<CPrintTextFieldExpressionPtr>(std::move(expression));
    if (type == ExpressionType::Unstored || type > ExpressionType::Date)
        return {};
    const bool isStatistic = (flags & FieldStatistic::KindMask) && type != ExpressionType::Bool;
    return std::make_unique<CPrintTextFieldExpression>(std::move(expression), type, isStatistic ? flags : 0);
}

CPrintTextFieldHolder CreateVariableField(const CTypedValuePtr& variable, unsigned flags, bool withDefaultFormat)
{
    std::unique_ptr<CPrintFormat> format = CPrintFormatStringEx::CreateForVariable(variable.type);
    if (!format)
        return {};
    auto field = std::make_unique<CPrintTextFieldPtr>(variable, flags);
    if (withDefaultFormat)
        field->SetFormat(std::move(format));
    return field;
}
