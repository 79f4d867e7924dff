#include "paint/styles/CBrushElement.h"

#include "platform/files/LocalPath.h"
#include "platform/files/RegularFile.h"

#include <QImage>

#include <mutex>

// Layout and painting may ask for the image on different threads.
class CBrushElement::Texture
{
public:
    explicit Texture(const QString& name) : m_name(name) {}

    const QString& GetName() const { return m_name; }
    const QImage& GetImage()
    {
        std::call_once(m_isRead, [this] {
            if (IsRegularFile(m_name))
                m_image.load(ToLocalPath(m_name));
        });
        return m_image;
    }

private:
    const QString m_name;
    std::once_flag m_isRead;
    QImage m_image;
};

void CBrushElement::SetImageName(const QString& name)
{
    if (name != GetImageName())
        m_texture = name.isEmpty() ? nullptr : std::make_shared<Texture>(name);
}

QCString CBrushElement::GetImageName() const
{
    return m_texture ? m_texture->GetName() : QString();
}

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
    if (m_texture)
        brush.setTextureImage(m_texture->GetImage());
    return brush;
}

bool CBrushElement::HasPattern() const
{
    return style == BrushKind::Hatched || style == BrushKind::Texture || (style >= 5 && style <= 9);
}

bool operator==(const CBrushElement& a, const CBrushElement& b)
{
    return a.style == b.style && a.color == b.color && a.hatch == b.hatch && a.GetImageName() == b.GetImageName()
           && a.transform == b.transform;
}
