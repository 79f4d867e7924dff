#include "report/objects/attributes/CPrintLineSpec.h"

#include "paint/painter/PenAndBrush.h"

#include <algorithm>

void CPrintLineSpec::SetWidth(int pixels)
{
    SetWidthText({});
    m_width = pixels;
}

void CPrintLineSpec::SetWidthText(const QCString& text)
{
    bool isNumber = false;
    const int number = text.toInt(&isNumber);
    m_width = isNumber ? std::optional(number) : std::nullopt;
    m_widthText = isNumber ? QCString() : text;
    m_widthExpression.reset();
}

int CPrintLineSpec::EvaluateWidth(const CDefinitionSource& context) const
{
    if (m_width)
        return *m_width;
    if (!m_widthExpression)
        m_widthExpression = source.CompileFor(context, m_widthText);
    int width = 0;
    return *m_widthExpression && (*m_widthExpression)->EvaluateAs(&width) ? width : 0;
}

bool CPrintLineSpec::MakePen(const CDefinitionSource& context, QPen& pen) const
{
    const bool hasWidth = m_width || !m_widthText.isEmpty();
    if (hasWidth)
        pen.setWidth(std::max(EvaluateWidth(context), 0));
    if (color.IsGiven())
        pen.setColor(QColor::fromRgba(color.Evaluate(context)));
    if (style) {
        SetPenAttributes(pen, *style, pen.width(), pen.color().rgba());
        pen.setJoinStyle(static_cast<Qt::PenJoinStyle>(*style & PenWord::JoinMask));
        pen.setCapStyle(static_cast<Qt::PenCapStyle>(*style & PenWord::CapMask));
    }
    return hasWidth || color.IsGiven() || style;
}
