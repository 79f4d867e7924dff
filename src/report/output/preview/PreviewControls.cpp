#include "report/output/preview/PreviewControls.h"

#include <QMouseEvent>
#include <QScreen>
#include <QScrollBar>
#include <QStyleOptionFrame>
#include <QStylePainter>

namespace {

constexpr int MaxZoomDigits = 4;
constexpr int ToolInfoMs = 15000;

} // namespace

namespace PrintPreviewWidget {

GraphicsView::GraphicsView(QWidget* parent) : QGraphicsView(parent)
{
    setInteractive(false);
    setDragMode(ScrollHandDrag);
    setViewportUpdateMode(SmartViewportUpdate);
    setMouseTracking(true);
    setFrameShape(NoFrame);
}

void GraphicsView::mouseMoveEvent(QMouseEvent* event)
{
    QGraphicsView::mouseMoveEvent(event);
    Q_EMIT mouseMovedInScene(event->pos(), mapToScene(event->pos()));
}

void GraphicsView::resizeEvent(QResizeEvent* event)
{
    {
        // Resizing scrolls the view, which must not change the current page.
        const QSignalBlocker blocker(verticalScrollBar());
        QGraphicsView::resizeEvent(event);
    }
    Q_EMIT resized();
}

void GraphicsView::showEvent(QShowEvent* event)
{
    QGraphicsView::showEvent(event);
    Q_EMIT resized();
}

LineEdit::LineEdit(QWidget* parent) : QLineEdit(parent)
{
    setContextMenuPolicy(Qt::NoContextMenu);
    connect(this, &QLineEdit::returnPressed, this, &LineEdit::handleReturnPressed);
}

void LineEdit::focusInEvent(QFocusEvent* event)
{
    m_formerText = text();
    QLineEdit::focusInEvent(event);
}

void LineEdit::focusOutEvent(QFocusEvent* event)
{
    if (isModified() && !hasAcceptableInput())
        setText(m_formerText);
    QLineEdit::focusOutEvent(event);
}

} // namespace PrintPreviewWidget

QValidator::State ZoomFactorValidator::validate(QString& input, int& position) const
{
    QString number = input.endsWith('%') ? input.chopped(1) : input;
    const State state = QDoubleValidator::validate(number, position);
    if (state != Intermediate)
        return state;
    const int point = number.indexOf(locale().decimalPoint());
    if ((point >= 0 ? point : number.size()) > MaxZoomDigits)
        return Invalid;
    bool isNumber = false;
    locale().toDouble(number, &isNumber);
    return isNumber ? Acceptable : Intermediate;
}

void CToolInfo::ShowText(const QPoint& globalPosition, const QString& text)
{
    if (text.isEmpty())
        return;
    m_text = text;
    const QFontMetrics metrics = fontMetrics();
    m_margin = {metrics.averageCharWidth(), qMax(metrics.leading(), 1)};
    const QRect textRect =
        metrics.boundingRect({{}, screen()->size()}, Qt::AlignLeft | Qt::AlignTop | Qt::TextWordWrap, text);
    setGeometry({globalPosition, textRect.size() + 2 * m_margin + QSize(1, 1)});
    update();
    show();
    if (!m_hideTimer.isActive())
        m_hideTimer.start(ToolInfoMs, this);
}

void CToolInfo::paintEvent(QPaintEvent*)
{
    QStylePainter painter(this);
    QStyleOptionFrame panel;
    panel.initFrom(this);
    painter.drawPrimitive(QStyle::PE_PanelTipLabel, panel);
    painter.setPen(palette().toolTipText().color());
    painter.drawText(rect().adjusted(m_margin.width(), 0, 0, 0), Qt::AlignLeft | Qt::AlignVCenter | Qt::TextWordWrap,
        m_text);
}

void CToolInfo::timerEvent(QTimerEvent*)
{
    m_hideTimer.stop();
    hide();
}
