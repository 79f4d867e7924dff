#include "grid/scrolling/CGridBasicFrame.h"

#include "grid/core/CGridView.h"

#include <QGesture>
#include <QScopedValueRollback>
#include <QScrollBar>

int TakeWholeSteps(int& pixels, int step)
{
    const int steps = step > 0 ? pixels / step : 0;
    pixels -= steps * step;
    return steps;
}

CGridBasicFrame::CGridBasicFrame(QWidget* parent) : QAbstractScrollArea(parent), QmWidgetBase(this)
{
    setBackgroundRole(QPalette::Base);
    for (const Qt::Orientation direction : {Qt::Horizontal, Qt::Vertical})
        connect(GetBar(direction), &QScrollBar::actionTriggered, this,
            [this, direction](int action) { OnBarAction(direction, action); });
}

CGridBasicFrame::~CGridBasicFrame()
{
    // The base class deletes the grid later, and by then the grid must no longer call this frame.
    if (m_grid)
        m_grid->m_frame = nullptr;
    m_grid = nullptr;
}

void CGridBasicFrame::SetGrid(CGridView* grid)
{
    m_grid = grid;
    viewport()->setFocusProxy(nullptr);
    setFocusProxy(grid);
    if (!grid)
        return;
    setFocusPolicy(Qt::NoFocus);
    grid->setParent(viewport());
    grid->setGeometry(viewport()->rect());
    if (isVisible())
        grid->show();
}

int CGridBasicFrame::HorizontalBarExtent() const
{
    return horizontalScrollBar()->sizeHint().height() + 2 * frameWidth();
}

int CGridBasicFrame::VerticalBarExtent() const
{
    return verticalScrollBar()->sizeHint().width() + 2 * frameWidth();
}

QSize CGridBasicFrame::sizeHint() const
{
    if (!m_grid)
        return QAbstractScrollArea::sizeHint();
    const auto scrolls = [](const QScrollBar* bar) { return bar->minimum() != bar->maximum(); };
    return m_grid->sizeHint()
           + QSize(scrolls(verticalScrollBar()) ? VerticalBarExtent() : 2 * frameWidth(),
               scrolls(horizontalScrollBar()) ? HorizontalBarExtent() : 2 * frameWidth());
}

QSize CGridBasicFrame::minimumSizeHint() const
{
    return m_grid ? m_grid->minimumSizeHint() : QAbstractScrollArea::minimumSizeHint();
}

bool CGridBasicFrame::event(QEvent* event)
{
    if (event->type() == QEvent::LayoutRequest)
        updateGeometry();
    return QAbstractScrollArea::event(event);
}

bool CGridBasicFrame::viewportEvent(QEvent* event)
{
    if (m_grid && event->type() == QEvent::Resize)
        m_grid->setGeometry(viewport()->rect());
    if (event->type() == QEvent::Gesture) {
        if (const auto* pan = static_cast<QPanGesture*>(static_cast<QGestureEvent*>(event)->gesture(Qt::PanGesture))) {
            Pan(pan->delta().toPoint());
            return true;
        }
    }
    return QAbstractScrollArea::viewportEvent(event);
}

void CGridBasicFrame::Pan(const QPoint& distance)
{
    if (!m_grid)
        return;
    m_panRemainder += distance;
    const QSize step = m_grid->GetCellRect(CGridCell{1, 1}).size();
    const QPoint steps(TakeWholeSteps(m_panRemainder.rx(), step.width()),
        TakeWholeSteps(m_panRemainder.ry(), step.height()));
    horizontalScrollBar()->setValue(horizontalScrollBar()->value() - steps.x());
    verticalScrollBar()->setValue(verticalScrollBar()->value() - steps.y());
}

void CGridBasicFrame::SetScrollSteps(const QSize& page, const QSize& total, const QPoint& value)
{
    const QScopedValueRollback guard(m_isSettingBars, true);
    const auto set = [](QScrollBar* bar, int pageStep, int count, int first) {
        bar->setPageStep(pageStep);
        bar->setRange(0, std::max(count - pageStep, 0));
        bar->setValue(first);
    };
    set(horizontalScrollBar(), page.width(), total.width(), value.x());
    set(verticalScrollBar(), page.height(), total.height(), value.y());
}

void CGridBasicFrame::scrollContentsBy(int dx, int dy)
{
    if (!m_grid || m_isSettingBars)
        return;
    const QPoint moved = m_grid->Oriented(QPoint(dx, dy));
    const QPoint value = m_grid->Oriented(QPoint(horizontalScrollBar()->value(), verticalScrollBar()->value()));
    const CGridInterRect fixed = m_grid->GetFixedCounts();
    const CGridCell origin = m_grid->GetShownOrigin();

    // Ending an edit may open a message box, behind which a pressed scroll arrow would go on repeating. Disabling the
    // bar for a moment releases the arrow.
    QScrollBar* bar = dx != 0 ? horizontalScrollBar() : verticalScrollBar();
    if (m_grid->focusWidget() && m_grid->focusWidget() != m_grid) {
        bar->setEnabled(false);
        bar->setEnabled(true);
    }
    m_grid->ScrollBy(moved.x() ? fixed.left + value.x() - origin.column : 0,
        moved.y() ? fixed.top + value.y() - origin.row : 0);
    m_grid->UpdateScrollRanges();
}

void CGridBasicFrame::OnBarAction(Qt::Orientation direction, int action)
{
    const QScrollBar* bar = GetBar(direction);
    if (!m_grid || action != QAbstractSlider::SliderSingleStepAdd || bar->value() != bar->maximum()
        || bar->maximum() == 0)
        return;
    const QPoint step = m_grid->Oriented(direction == Qt::Horizontal ? QPoint(1, 0) : QPoint(0, 1));
    m_grid->ScrollBy(step.x(), step.y());
}
