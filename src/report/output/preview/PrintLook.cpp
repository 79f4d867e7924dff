#include "report/output/preview/PrintLook.h"

#include <QFile>
#include <QGuiApplication>
#include <QIconEngine>
#include <QPainter>
#include <QPalette>
#include <QSvgRenderer>
#include <QWidget>

// Resources of a static library must be asked for, and outside any namespace.
static QByteArray ReadResource(const QString& name)
{
    Q_INIT_RESOURCE(preview);
    QFile file(QLatin1String(":/Preview/") + name);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

namespace {

constexpr int FontPixelSize = 14;
// What the images are drawn in.
constexpr char Ink[] = "#767676";

QColor Mix(const QColor& ground, const QColor& color, double part)
{
    const auto mix = [part](double from, double to) { return from + (to - from) * part; };
    return QColor::fromRgbF(mix(ground.redF(), color.redF()), mix(ground.greenF(), color.greenF()), mix(ground.blueF(), color.blueF()));
}

class CTintedIconEngine : public QIconEngine
{
public:
    explicit CTintedIconEngine(QByteArray svg) : m_svg(std::move(svg)) {}

    void paint(QPainter* painter, const QRect& rect, QIcon::Mode mode, QIcon::State) override
    {
        const QPalette palette = QGuiApplication::palette();
        const QColor ink = Mix(palette.base().color(), palette.text().color(), mode == QIcon::Disabled ? 0.28 : 0.85);
        QSvgRenderer(QByteArray(m_svg).replace(Ink, ink.name().toLatin1())).render(painter, rect);
    }

    QPixmap pixmap(const QSize& size, QIcon::Mode mode, QIcon::State state) override
    {
        QPixmap image(size);
        image.fill(Qt::transparent);
        QPainter painter(&image);
        paint(&painter, image.rect(), mode, state);
        return image;
    }

    QIconEngine* clone() const override { return new CTintedIconEngine(m_svg); }

private:
    const QByteArray m_svg;
};

} // namespace

void ApplyPrintLook(QWidget& window)
{
    QFont font(QStringLiteral("Inter"));
    font.setPixelSize(FontPixelSize);
    window.setFont(font);

    const QPalette palette = QGuiApplication::palette();
    const QColor surface = palette.base().color();
    const std::pair<const char*, QColor> colors[] = {
        {"$accent", Mix(palette.highlight().color(), palette.text().color(), 0.2)},
        {"$hover", Mix(surface, palette.highlight().color(), 0.1)},
        {"$selection", Mix(surface, palette.highlight().color(), 0.25)},
        {"$border", Mix(surface, palette.text().color(), 0.17)},
        {"$outline", Mix(surface, palette.text().color(), 0.5)},
        {"$secondary", Mix(surface, palette.text().color(), 0.72)},
    };
    QString sheet = QString::fromUtf8(ReadResource(QStringLiteral("Look.qss")));
    for (const auto& [name, color] : colors)
        sheet.replace(QLatin1String(name), color.name());
    window.setStyleSheet(sheet);
}

QIcon LoadPrintIcon(const QString& name)
{
    return QIcon(new CTintedIconEngine(ReadResource(QStringLiteral("Images/%1.svg").arg(name))));
}
