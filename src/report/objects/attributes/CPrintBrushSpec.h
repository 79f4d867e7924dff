#pragma once

#include "paint/styles/CBrushElement.h"
#include "report/objects/attributes/CPrintColorSpec.h"

// A brush of a definition. Its colour, where given, goes before the element's.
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
