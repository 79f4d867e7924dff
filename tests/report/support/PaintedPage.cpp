#include "report/support/PaintedPage.h"

#include <QPaintEngine>
#include <QPainter>

#include <algorithm>

namespace {

constexpr qreal MmPerInch = 25.4;

// Notes the texts that are drawn on it, and nothing else.
class TextCollector : public QPaintDevice, private QPaintEngine
{
public:
    TextCollector(const QPicture& picture, std::vector<PaintedText>& texts)
        : QPaintEngine(AllFeatures), m_dpi(picture.logicalDpiX()), m_texts(texts)
    {
    }

    QPaintEngine* paintEngine() const override { return const_cast<TextCollector*>(this); }

private:
    int metric(PaintDeviceMetric metric) const override
    {
        switch (metric) {
        case PdmDevicePixelRatio: return 1;
        case PdmDevicePixelRatioScaled: return static_cast<int>(devicePixelRatioFScale());
        case PdmDpiX:
        case PdmDpiY:
        case PdmPhysicalDpiX:
        case PdmPhysicalDpiY: return m_dpi;
        default: return 1000;
        }
    }

    bool begin(QPaintDevice*) override { return true; }
    bool end() override { return true; }
    Type type() const override { return User; }
    void updateState(const QPaintEngineState&) override {}
    void drawPath(const QPainterPath&) override {}
    using QPaintEngine::drawPolygon;
    void drawPolygon(const QPointF*, int, PolygonDrawMode) override {}
    void drawPixmap(const QRectF&, const QPixmap&, const QRectF&) override {}
    void drawTextItem(const QPointF& position, const QTextItem& item) override
    {
        const QRectF rect(position.x(), position.y() - item.ascent(), item.width(), item.ascent() + item.descent());
        // Rich text also draws the line before the part of it that a page shows.
        const QRectF clip = painter()->clipBoundingRect();
        if (painter()->hasClipping() && rect.center().y() < clip.top())
            return;
        m_texts.push_back({item.text(), painter()->transform().mapRect(rect), item.font(), painter()->pen().color()});
    }

    const int m_dpi;
    std::vector<PaintedText>& m_texts;
};

} // namespace

PaintedPage::PaintedPage(const QPicture& picture, const QSizeF& paperMm, int dpi)
    : m_picture(picture), m_paper(paperMm), m_dpi(dpi)
{
    TextCollector collector(picture, m_texts);
    QPainter painter(&collector);
    painter.drawPicture(0, 0, picture);
    for (PaintedText& text : m_texts)
        text.rect = QTransform::fromScale(MmPerInch / dpi, MmPerInch / dpi).mapRect(text.rect);
}

QStringList PaintedPage::Texts() const
{
    QStringList texts;
    for (const PaintedText& piece : m_texts)
        texts += piece.text.trimmed();
    texts.removeAll({});
    return texts;
}

PaintedText PaintedPage::Find(const QString& text) const
{
    const auto found = std::find_if(m_texts.begin(), m_texts.end(),
        [&](const PaintedText& piece) { return piece.text.trimmed() == text; });
    return found != m_texts.end() ? *found : PaintedText();
}

QStringList PaintedPage::Lines() const
{
    std::vector<PaintedText> rest = m_texts;
    std::stable_sort(rest.begin(), rest.end(),
        [](const auto& a, const auto& b) { return a.rect.center().y() < b.rect.center().y(); });
    QStringList lines;
    for (auto first = rest.begin(); first != rest.end();) {
        const qreal bottom = first->rect.bottom();
        const auto last = std::find_if(first + 1, rest.end(),
            [bottom](const auto& piece) { return piece.rect.center().y() > bottom; });
        std::stable_sort(first, last, [](const auto& a, const auto& b) { return a.rect.left() < b.rect.left(); });
        QStringList words;
        for (; first != last; ++first)
            words += first->text;
        lines += words.join(' ').simplified();
    }
    lines.removeAll({});
    return lines;
}

QImage PaintedPage::Image(int dpi) const
{
    QImage image((m_paper * dpi / MmPerInch).toSize(), QImage::Format_RGB32);
    if (image.isNull())
        return image;
    image.fill(Qt::white);
    QPainter painter(&image);
    // Playing scales a picture from its own resolution to the image's.
    const qreal scale = qreal(dpi) / m_dpi * m_picture.logicalDpiX() / image.logicalDpiX();
    painter.scale(scale, scale);
    painter.drawPicture(0, 0, m_picture);
    return image;
}

QColor PaintedPage::ColorAt(const QPointF& mm) const
{
    constexpr int Dpi = 127;
    return Image(Dpi).pixelColor((mm * Dpi / MmPerInch).toPoint());
}
