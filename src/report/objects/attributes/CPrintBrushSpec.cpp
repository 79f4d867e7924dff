#include "report/objects/attributes/CPrintBrushSpec.h"

void CPrintBrushSpec::SetColor(QRgb value)
{
    brush.color = value;
    color.SetColor(value);
}

void CPrintBrushSpec::SetColorFrom(const CPrintColorSpec& spec)
{
    if (spec.text.isEmpty())
        SetColor(spec.value);
    else
        color = spec;
}

void CPrintBrushSpec::ApplyTo(CBrushElement& element, const CDefinitionSource& context) const
{
    element = brush;
    if (color.IsGiven())
        element.color = color.Evaluate(context);
}
