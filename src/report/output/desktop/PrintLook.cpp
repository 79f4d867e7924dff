#include "report/output/desktop/PrintLook.h"

#include "base/core/IsGuiThread.h"
#include "report/output/desktop/CDateTyping.h"
#include "widgets/desktop/FitOnScreen.h"

#include <QAbstractButton>
#include <QApplication>
#include <QCalendarWidget>
#include <QDialog>
#include <QFile>
#include <QIconEngine>
#include <QPainter>
#include <QPalette>
#include <QPointer>
#include <QRegularExpression>
#include <QSvgRenderer>
#include <QTextCharFormat>

// Resources of a static library must be asked for, and outside any namespace.
static QByteArray ReadResource(const QString& name)
{
    Q_INIT_RESOURCE(look);
    QFile file(QLatin1String(":/Preview/") + name);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

namespace {

constexpr int FontPixelSize = 14;
// The colour in which the SVG files are drawn. It is replaced by the look's colour when they are painted.
constexpr char Ink[] = "#767676";

constexpr std::pair<const char*, QColor CPrintLook::*> Colors[] = {
    {"background", &CPrintLook::background},
    {"surface", &CPrintLook::surface},
    {"surfaceHover", &CPrintLook::surfaceHover},
    {"text", &CPrintLook::text},
    {"textSecondary", &CPrintLook::textSecondary},
    {"accent", &CPrintLook::accent},
    {"accentText", &CPrintLook::accentText},
    {"selection", &CPrintLook::selection},
    {"border", &CPrintLook::border},
    {"inputBorder", &CPrintLook::inputBorder},
    {"focusColor", &CPrintLook::focusColor},
};

CPrintLook& CurrentLook()
{
    static CPrintLook look;
    return look;
}

QColor Mix(const QColor& ground, const QColor& color, double part)
{
    const auto mix = [part](double from, double to) { return from + (to - from) * part; };
    return QColor::fromRgbF(mix(ground.redF(), color.redF()), mix(ground.greenF(), color.greenF()),
        mix(ground.blueF(), color.blueF()));
}

class CTintedIconEngine : public QIconEngine
{
public:
    explicit CTintedIconEngine(QByteArray svg) : m_svg(std::move(svg)) {}

    void paint(QPainter* painter, const QRect& rect, QIcon::Mode mode, QIcon::State) override
    {
        const QColor ink = Mix(CurrentLook().surface, CurrentLook().text, mode == QIcon::Disabled ? 0.28 : 0.85);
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

QPalette MakePalette(const CPrintLook& look)
{
    QPalette palette(look.surface, look.background);
    const std::pair<QPalette::ColorRole, QColor> inks[] = {
        {QPalette::WindowText, look.text},
        {QPalette::Text, look.text},
        {QPalette::ButtonText, look.text},
        {QPalette::PlaceholderText, look.textSecondary},
        {QPalette::Link, look.accent},
        {QPalette::LinkVisited, look.accent},
    };
    for (const auto& [role, color] : inks) {
        palette.setColor(role, color);
        palette.setColor(QPalette::Disabled, role, look.inputBorder);
    }
    const std::pair<QPalette::ColorRole, QColor> others[] = {
        {QPalette::Window, look.background},
        {QPalette::Base, look.surface},
        {QPalette::AlternateBase, look.surfaceHover},
        {QPalette::Button, look.surface},
        {QPalette::Light, look.surface},
        {QPalette::Mid, look.border},
        {QPalette::Dark, look.border},
        {QPalette::Highlight, look.accent},
        {QPalette::HighlightedText, look.accentText},
    };
    for (const auto& [role, color] : others)
        palette.setColor(role, color);
    return palette;
}

QString MakeStyleSheet(const CPrintLook& look)
{
    QString sheet = QString::fromUtf8(ReadResource(QStringLiteral("Look.qss")));
    for (const auto& [name, color] : Colors)
        sheet.replace(QRegularExpression(QStringLiteral("\\$%1\\b").arg(QLatin1String(name))), (look.*color).name());
    // A style sheet can't tint an image, so the marks in check boxes come in two colours.
    return sheet.replace(QLatin1String("$mark"), QLatin1String(look.accentText.lightnessF() > 0.5 ? "light" : "dark"));
}

// True for a dialog, and for a list or menu that opens over one. A grid that prints is also a window, but is left
// alone.
bool IsWindowOfDialog(const QWidget& window)
{
    if (!window.isWindow())
        return false;
    const QWidget* widget = &window;
    while (widget && !qobject_cast<const QDialog*>(widget))
        widget = widget->parentWidget();
    return widget != nullptr;
}

// Watches all events of the application, since Qt makes many of its dialogs out of our reach.
class CDialogWatcher : public QObject
{
public:
    explicit CDialogWatcher(QObject* application) : QObject(application) { application->installEventFilter(this); }

    bool eventFilter(QObject* watched, QEvent* event) override
    {
        if (event->type() == QEvent::Polish) {
            if (auto* window = qobject_cast<QWidget*>(watched); window && IsWindowOfDialog(*window))
                ApplyPrintLook(*window);
        } else if (event->type() == QEvent::Show && !event->spontaneous()) {
            if (auto* dialog = qobject_cast<QDialog*>(watched); dialog && IsLargerThanScreen(*dialog))
                FitOnScreen(*dialog);
        }
        return false;
    }
};

} // namespace

void ReadPrintColors(CPrintLook& look, const std::function<QColor(const char* name)>& colorOf)
{
    for (const auto& [name, color] : Colors)
        look.*color = colorOf(name);
}

void SetPrintLook(const CPrintLook& look)
{
    Q_ASSERT(IsGuiThread());
    CurrentLook() = look;
    static QPointer<CDialogWatcher> watcher;
    if (!watcher)
        watcher = new CDialogWatcher(qApp);
    for (QWidget* window : QApplication::topLevelWidgets()) {
        if (IsWindowOfDialog(*window))
            ApplyPrintLook(*window);
    }
}

void ApplyPrintLook(QWidget& window)
{
    Q_ASSERT(IsGuiThread());
    // Without this, a window with a style sheet doesn't hand its palette down to its widgets.
    QCoreApplication::setAttribute(Qt::AA_UseStyleSheetPropagationInWidgetStyles);
    QFont font(QStringLiteral("Inter"));
    font.setPixelSize(FontPixelSize);
    window.setFont(font);
    window.setPalette(MakePalette(CurrentLook()));

    // A window takes the sheet of the dialog that it belongs to.
    const QWidget* const owner = window.parentWidget();
    if (owner && IsWindowOfDialog(*owner->window()))
        return;
    if (const QString sheet = MakeStyleSheet(CurrentLook()); sheet != window.styleSheet())
        window.setStyleSheet(sheet);
}

void SetUpDateField(QDateEdit& field)
{
    const CPrintLook& look = CurrentLook();
    field.setLocale(look.locale);
    field.setDisplayFormat(QStringLiteral("dd/MM/yyyy"));
    field.setCalendarPopup(true);
    new CDateTyping(field);

    QCalendarWidget& calendar = *field.calendarWidget();
    calendar.setLocale(look.locale);
    QTextCharFormat weekend;
    weekend.setForeground(look.textSecondary);
    for (const Qt::DayOfWeek day : {Qt::Saturday, Qt::Sunday})
        calendar.setWeekdayTextFormat(day, weekend);
    const std::pair<const char*, const char*> arrows[] = {
        {"qt_calendar_prevmonth", "go-previous"},
        {"qt_calendar_nextmonth", "go-next"},
    };
    for (const auto& [name, image] : arrows) {
        if (auto* button = calendar.findChild<QAbstractButton*>(QLatin1String(name)))
            button->setIcon(LoadPrintIcon(QLatin1String(image)));
    }
}

QIcon LoadPrintIcon(const QString& name)
{
    return QIcon(new CTintedIconEngine(ReadResource(QStringLiteral("Images/%1.svg").arg(name))));
}
