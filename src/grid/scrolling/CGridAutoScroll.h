#pragma once

#include "grid/axes/GridIndexes.h"

#include <QElapsedTimer>
#include <QPoint>
#include <QTimer>

#include <functional>
#include <optional>

class CGridView;

// Scrolls a grid while a drag rests at its edge. It starts after a short wait, and goes faster the farther out the
// pointer is. It borrows the grid. GUI thread.
class CGridAutoScroll
{
public:
    explicit CGridAutoScroll(CGridView& grid);

    // Notes where the drag is. `repeat` is called after each scroll step, since another cell then lies under the point.
    void NoteMove(const QPoint& point, std::function<void()> repeat);
    // Sets the origin that the next step scrolls to. An empty origin stops the scrolling.
    void SetPendingOrigin(const std::optional<CGridCell>& origin);

private:
    void AutoScrollStep();
    int GetSpeed() const;

    CGridView& m_grid;
    QTimer m_timer;
    QElapsedTimer m_sinceStep;
    int m_delay = 0;
    std::optional<CGridCell> m_pending;
    QPoint m_point;
    std::function<void()> m_repeat;
};
