#pragma once

#include "paint/styles/CBrushElement.h"
#include "report/objects/attributes/CPrintColorSpec.h"

// A brush as a definition gives it. If the member color is given, it overrides the colour in the brush element.
struct CPrintBrushSpec
{
    CPrintBrushSpec() = default;
    explicit CPrintBrushSpec(const CBrushElement& element) : brush(element) {}

    void SetColor(QRgb value);
    void SetColorFrom(const CPrintColorSpec& spec);
    // Errors in the colour's text will name the line that the document's reader stands on.
    void SetLineNumber(CPrintDocumentFile* document) { color.source.Init(document); }
    void Reset() { *this = {}; }

    bool IsUnset() const { return brush.style == BrushKind::NotSet && !color.IsGiven(); }
    bool IsSet() const { return !IsUnset(); }

    void ApplyTo(CBrushElement& element, const CDefinitionSource& context) const;

    CBrushElement brush;
    CPrintColorSpec color;
};
