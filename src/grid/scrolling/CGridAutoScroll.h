#pragma once

#include "grid/axes/GridIndexes.h"

#include <QElapsedTimer>
#include <QPoint>
#include <QTimer>

#include <functional>
#include <optional>

class CGridView;

// Scrolls a grid while a drag rests at its edge: after a short wait, and the faster the farther
// out it is. It borrows the grid. GUI thread.
class CGridAutoScroll
{
public:
    explicit CGridAutoScroll(CGridView& grid);

    // Where the drag is, and how to make that move again over the cell that comes to lie there.
    void NoteMove(const QPoint& point, std::function<void()> repeat);
    // The origin that the next step scrolls to; none stops.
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
