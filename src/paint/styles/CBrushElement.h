#pragma once

#include "base/strings/QCString.h"
#include "paint/painter/PenAndBrush.h"

#include <QTransform>

#include <memory>
#include <optional>

// The fill of a cell, a line or a print object: a colour, a hatch or an image.
class CBrushElement : public CLogBrush
{
public:
    // Makes a brush whose style is NotSet.
    CBrushElement() = default;
    CBrushElement(int brushStyle, QRgb brushColor, int brushHatch) : CLogBrush{brushStyle, brushColor, brushHatch} {}
    static CBrushElement CreateSolid(QRgb color) { return {BrushKind::Solid, color, -1}; }

    // Scales the pattern or image.
    void ScaleTransform(double sx, double sy);
    // The name of an image file makes the brush a texture. The file is read on first use, and once for this
    // element and all its copies.
    void SetImageName(const QString& name);
    QCString GetImageName() const;

    QBrush MakeQBrush() const;
    // True for a hatch or a texture.
    bool HasPattern() const;

    std::optional<QTransform> transform;

    friend bool operator==(const CBrushElement& a, const CBrushElement& b);
    friend bool operator!=(const CBrushElement& a, const CBrushElement& b) { return !(a == b); }

private:
    class Texture;

    // This is null when no image name is set.
    std::shared_ptr<Texture> m_texture;
};
