#include "paint/painter/QmPainter.h"

#include <QCursor>
#include <QPagedPaintDevice>
#include <QPrinter>
#include <QStyleOptionButton>
#include <QWidget>

int DrawTextFlagsToQt(DrawTextFlags flags)
{
    int qt = 0;
    if (flags & DrawTextFlag::Right)
        qt |= Qt::AlignRight;
    else
        qt |= flags & DrawTextFlag::Center ? Qt::AlignHCenter : Qt::AlignLeft;
    if (flags & DrawTextFlag::Bottom)
        qt |= Qt::AlignBottom;
    else
        qt |= flags & DrawTextFlag::VCenter ? Qt::AlignVCenter : Qt::AlignTop;

    qt |= flags & DrawTextFlag::SingleLine ? Qt::TextSingleLine : Qt::TextWordWrap;
    if (flags & DrawTextFlag::ExpandTabs)
        qt |= Qt::TextExpandTabs;
    if (flags & DrawTextFlag::NoClip)
        qt |= Qt::TextDontClip;
    if (!(flags & DrawTextFlag::NoPrefix))
        qt |= Qt::TextShowMnemonic;
    return qt;
}

QmPainter::QmPainter(QPaintDevice* device) : QPainter(device), m_outputDevice(device), m_page(0) {}

QmPainter::QmPainter(QWidget* widget) : m_owner(widget)
{
    if (widget)
        begin(widget);
}

void QmPainter::SelectPen(const QPen& pen)
{
    if (isActive())
        setPen(pen);
    else
        m_pen = pen;
}

void QmPainter::SelectBrush(const QBrush& brush)
{
    if (isActive())
        setBrush(brush);
    else
        m_brush = brush;
}

void QmPainter::SetCurrentFont(const QFont& font)
{
    if (isActive())
        setFont(font);
    else
        m_font = font;
}

QFontMetrics QmPainter::GetFontMetrics() const
{
    return isActive() ? fontMetrics() : QFontMetrics(m_font);
}

QRgb QmPainter::SetTextColor(QRgb color)
{
    const QRgb former = GetPen().color().rgba();
    SelectPen(QPen(QColor::fromRgba(color)));
    return former;
}

QRgb QmPainter::SetBackgroundColor(QRgb color)
{
    const QRgb former = GetBkColor();
    setBackground(QColor::fromRgba(color));
    return former;
}

QRect QmPainter::MeasureText(const QRect& rect, int qtFlags, const QString& text) const
{
    if (!isActive())
        return QFontMetrics(m_font).boundingRect(rect, qtFlags, text);
    return const_cast<QmPainter*>(this)->boundingRect(rect, qtFlags, text);
}

int QmPainter::DrawText(const QString& text, const QRect& rect, DrawTextFlags flags)
{
    QRect covered;
    drawText(rect, DrawTextFlagsToQt(flags), text, &covered);
    return covered.height();
}

QRect QmPainter::CalcTextRect(const QString& text, const QRect& rect, DrawTextFlags flags) const
{
    return MeasureText(rect, DrawTextFlagsToQt(flags), text);
}

QSize QmPainter::GetTextExtent(const QString& text) const
{
    return MeasureText({0, 0, 1600, 1600}, Qt::AlignLeft | Qt::AlignTop, text).size();
}

void QmPainter::TextOut(int x, int y, const QString& text)
{
    TextOutInRect(x, y, {}, {}, text);
}

void QmPainter::TextOutInRect(int x, int y, TextOutOptions options, const QRect& rect, const QString& text)
{
    const QFont plainFont = font();
    if (m_spacing != 0) {
        QFont spaced = plainFont;
        spaced.setWordSpacing(m_spacing);
        setFont(spaced);
    }

    if (rect.isEmpty()) {
        drawText(x, y + fontMetrics().ascent(), text);
    } else {
        const bool isClipped = options & TextOutOption::Clipped;
        const bool hadClipping = hasClipping();
        const Qt::BGMode formerMode = backgroundMode();
        setClipping(isClipped);
        setBackgroundMode(options & TextOutOption::Opaque ? Qt::OpaqueMode : Qt::TransparentMode);
        drawText(QRect(QPoint(x, y), rect.size()), isClipped ? 0 : Qt::TextDontClip, text);
        setClipping(hadClipping);
        setBackgroundMode(formerMode);
    }

    if (m_spacing != 0)
        setFont(plainFont);
}

int QmPainter::GetTextAlignment() const
{
    const int vertical = m_textAlignment & Qt::AlignBottom ? 8 : 0;
    if (m_textAlignment & Qt::AlignRight)
        return vertical | 2;
    return vertical | (m_textAlignment & Qt::AlignHCenter ? 6 : 0);
}

int QmPainter::SetTextAlignment(int flags)
{
    const int former = GetTextAlignment();
    const int horizontal = flags & 6;
    m_textAlignment = horizontal == 2 ? Qt::AlignRight : horizontal == 6 ? Qt::AlignHCenter : Qt::AlignLeft;
    m_textAlignment |= flags & 8 ? Qt::AlignBottom : Qt::AlignTop;
    return former;
}

ClipKind QmPainter::GetClipBox(QRect& box) const
{
    box = GetClipBoundingRect();
    return box.isEmpty() ? ClipKind::Empty : ClipKind::Region;
}

void QmPainter::DrawLine(const QPoint& from, const QPoint& to)
{
    drawLine(from, to);
    m_position = to;
}

void QmPainter::DrawLine(const QPointF& from, const QPointF& to)
{
    drawLine(from, to);
    m_position = {static_cast<int>(to.x() + 0.5), static_cast<int>(to.y() + 0.5)};
}

int QmPainter::SetPolyFillMode(int mode)
{
    const int former = m_fillRule + 1;
    m_fillRule = mode == 2 ? Qt::WindingFill : Qt::OddEvenFill;
    return former;
}

void QmPainter::DrawButtonControl(const QRect& rect, FrameControl type, FrameControlFlags state)
{
    if (!m_owner)
        return;
    QStyle::State look = state & FrameControlFlag::Checked ? QStyle::State_On : QStyle::State_Off;
    look |= state & FrameControlFlag::Pushed ? QStyle::State_Sunken : QStyle::State_Raised;
    if (!(state & FrameControlFlag::Inactive))
        look |= QStyle::State_Enabled;

    if (type == FrameControl::ScrollPart) {
        QStyleOption option;
        option.state = look;
        option.rect = rect;
        if (state.testFlag(FrameControlFlag::ComboBox))
            m_owner->style()->drawPrimitive(QStyle::PE_IndicatorSpinDown, &option, this, m_owner);
        else
            m_owner->style()->drawControl(QStyle::CE_ScrollBarAddLine, &option, this, m_owner);
        return;
    }

    constexpr unsigned KindMask = 0x1f;
    QStyle::ControlElement element = QStyle::CE_CheckBox;
    if (state & FrameControlFlag::PushButton)
        element = QStyle::CE_PushButton;
    else if (state & FrameControlFlag::RadioButton)
        element = QStyle::CE_RadioButton;
    else if (int(state) & KindMask)
        return;

    QStyleOptionButton option;
    option.initFrom(m_owner);
    option.state |= look;
    option.state.setFlag(QStyle::State_Enabled, look & QStyle::State_Enabled);
    option.rect = rect;
    if (element == QStyle::CE_CheckBox)
        option.state &= ~(QStyle::State_MouseOver | QStyle::State_HasFocus);
    else
        option.state.setFlag(QStyle::State_MouseOver, rect.contains(m_owner->mapFromGlobal(QCursor::pos())));
    if (state & FrameControlFlag::Flat)
        option.features |= QStyleOptionButton::Flat;
    m_owner->style()->drawControl(element, &option, this, m_owner);
}

bool QmPainter::StartDocument(QPrinter* printer, const QString& name)
{
    m_outputDevice = printer;
    if (!printer)
        return false;
    if (!name.isNull())
        SetDocName(name);
    m_page = 0;
    return begin(printer);
}

bool QmPainter::StartDocument(const QString& name)
{
    auto* const printer = dynamic_cast<QPrinter*>(m_outputDevice);
    return printer && StartDocument(printer, name);
}

void QmPainter::SetDocName(const QString& name)
{
    if (auto* printer = dynamic_cast<QPrinter*>(m_outputDevice))
        printer->setDocName(name);
}

void QmPainter::StartPage()
{
    if (!m_outputDevice || m_page++ == 0)
        return;
    if (auto* pages = dynamic_cast<QPagedPaintDevice*>(m_outputDevice))
        pages->newPage();
}
