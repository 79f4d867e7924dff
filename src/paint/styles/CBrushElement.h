#pragma once

#include "base/strings/QCString.h"
#include "paint/painter/PenAndBrush.h"

#include <QTransform>

#include <optional>

// The fill of a cell, a line or a print object: a colour, a hatch or an image.
class CBrushElement : public CLogBrush
{
public:
    // Unset.
    CBrushElement() = default;
    CBrushElement(int brushStyle, QRgb brushColor, int brushHatch) : CLogBrush{brushStyle, brushColor, brushHatch} {}
    static CBrushElement CreateSolid(QRgb color) { return {BrushKind::Solid, color, -1}; }

    // Scales the pattern or image.
    void ScaleTransform(double sx, double sy);
    // A file; a name makes the brush a texture.
    void SetImageName(const QString& name) { imageName = name; }

    QBrush MakeQBrush() const;
    // A hatch or a texture.
    bool HasPattern() const;

    std::optional<QTransform> transform;
    QCString imageName;

    friend bool operator==(const CBrushElement& a, const CBrushElement& b);
    friend bool operator!=(const CBrushElement& a, const CBrushElement& b) { return !(a == b); }
};
