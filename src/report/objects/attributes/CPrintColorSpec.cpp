#include "report/objects/attributes/CPrintColorSpec.h"

void CPrintColorSpec::SetColor(QRgb color)
{
    SetText({});
    value = color;
}

void CPrintColorSpec::SetText(const QCString& newText)
{
    text = newText;
    m_expression.reset();
}

void CPrintColorSpec::Compile(const CDefinitionSource& context) const
{
    m_expression = source.CompileFor(context, text);
}

QRgb CPrintColorSpec::Evaluate(const CDefinitionSource& context) const
{
    if (text.isEmpty())
        return value;
    if (!m_expression)
        Compile(context);
    unsigned color = 0;
    return *m_expression && (*m_expression)->EvaluateAs(&color) ? ColorRefToArgb(color) : value;
}
