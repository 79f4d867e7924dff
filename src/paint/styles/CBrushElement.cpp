#include "paint/styles/CBrushElement.h"

#include "platform/files/RegularFile.h"

#include <QImage>

void CBrushElement::ScaleTransform(double sx, double sy)
{
    if (!transform)
        transform.emplace();
    transform->scale(sx, sy);
}

QBrush CBrushElement::MakeQBrush() const
{
    QBrush brush;
    SetBrushFromLogBrush(brush, *this);
    if (transform)
        brush.setTransform(*transform);
    if (!imageName.isEmpty())
        brush.setTextureImage(IsRegularFile(imageName) ? QImage(ToLocalPath(imageName)) : QImage());
    return brush;
}

bool CBrushElement::HasPattern() const
{
    return style == BrushKind::Hatched || style == BrushKind::Texture || (style >= 5 && style <= 9);
}

bool operator==(const CBrushElement& a, const CBrushElement& b)
{
    return a.style == b.style && a.color == b.color && a.hatch == b.hatch && a.imageName == b.imageName
        && a.transform == b.transform;
}
