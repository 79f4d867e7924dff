#include "grid/scrolling/CGridAutoScroll.h"

#include "grid/core/CGridView.h"

namespace {

constexpr int TickMs = 100;
constexpr int TicksBeforeStart = 8;
constexpr qint64 LongestPauseMs = 5000;
// The speed in steps a second is the lowest speed, plus some for every cell that the pointer lies farther out.
constexpr int LowestSpeed = 2;
constexpr int SpeedPerCell = 8;

} // namespace

CGridAutoScroll::CGridAutoScroll(CGridView& grid) : m_grid(grid)
{
    m_timer.setInterval(TickMs);
    m_timer.callOnTimeout([this] { AutoScrollStep(); });
}

void CGridAutoScroll::NoteMove(const QPoint& point, std::function<void()> repeat)
{
    m_point = point;
    m_repeat = std::move(repeat);
}

void CGridAutoScroll::SetPendingOrigin(const std::optional<CGridCell>& origin)
{
    m_pending = origin;
    if (!origin) {
        m_timer.stop();
    } else if (!m_timer.isActive()) {
        m_delay = TicksBeforeStart;
        m_sinceStep.invalidate();
        m_timer.start();
    }
}

int CGridAutoScroll::GetSpeed() const
{
    const CGridCell origin = m_grid.GetShownOrigin();
    const QRect first = m_grid.RedrawCells(CGridInterRect::Of(origin), CGridGeometry::RangeEnd::Included);
    const QPoint direction = m_grid.Oriented(QPoint(m_pending->column - origin.column, m_pending->row - origin.row));
    const auto depth = [](int towards, int at, int start, int size, int extent) {
        return (towards < 0 ? start + size - at : at - (extent - size)) * SpeedPerCell / std::max(size, 1);
    };
    const int more = direction.x() != 0
                         ? depth(direction.x(), m_point.x(), first.left(), first.width(), m_grid.width())
                         : depth(direction.y(), m_point.y(), first.top(), first.height(), m_grid.height());
    return LowestSpeed + std::max(more, 0);
}

void CGridAutoScroll::AutoScrollStep()
{
    if (m_delay > 0) {
        --m_delay;
        return;
    }
    if (!m_pending)
        return;
    qint64 steps = m_sinceStep.isValid() ? GetSpeed() * std::min(m_sinceStep.elapsed(), LongestPauseMs) / 1000 : 1;
    if (steps > 0)
        m_sinceStep.start();
    for (; steps > 0 && m_pending; --steps) {
        const CGridCell origin = *std::exchange(m_pending, std::nullopt);
        m_grid.ScrollTo(origin.column, origin.row, false);
        if (const auto repeat = m_repeat)
            repeat();
    }
    if (!m_pending)
        m_timer.stop();
}
