#include "grid/selection/CGridMoveRequest.h"

#include "grid/core/CGridGeometry.h"

#include <optional>

namespace {

// A walk along one axis.
struct Walk
{
    Walk(const ZentaGrid::CDistances& walked, int lowest, int highest, int start, int request)
        : axis(walked), first(lowest), last(highest), index(std::clamp(start, lowest, highest)), steps(request)
    {
        const int page = std::max(axis.GetFullyShown(), 1);
        if (request == CGridMoveRequest::PageForward || request == CGridMoveRequest::PageBack) {
            steps = request > 0 ? page : -page;
        } else if (request == CGridMoveRequest::ToFirst || request == CGridMoveRequest::ToLast) {
            index = FindEnd(request > 0 ? -1 : 1).value_or(index);
            steps = 0;
        }
    }

    std::optional<int> FindNext(int from, int direction) const
    {
        for (int next = from + direction; next >= first && next <= last; next += direction) {
            if (axis.GetMeasure(next).value != 0)
                return next;
        }
        return {};
    }

    // Returns the item at which a walk in this direction starts.
    std::optional<int> FindEnd(int direction) const
    {
        return FindNext(direction > 0 ? first - 1 : last + 1, direction);
    }

    bool Step(int direction)
    {
        const auto next = FindNext(index, direction);
        index = next.value_or(index);
        return next.has_value();
    }

    // Takes all steps. At the end of its axis the walk wraps around and moves `other` one step, if `other` isn't null.
    void Run(Walk* other)
    {
        const int direction = steps > 0 ? 1 : -1;
        for (; steps != 0; steps -= direction) {
            if (Step(direction))
                continue;
            if (!other || !other->Step(direction))
                return;
            index = FindEnd(direction).value_or(index);
        }
    }

    const ZentaGrid::CDistances& axis;
    int first;
    int last;
    int index;
    int steps;
};

} // namespace

bool CGridMoveRequest::IsPaging() const
{
    return columns == PageForward || columns == PageBack || rows == PageForward || rows == PageBack;
}

CGridCell CGridMoveRequest::Resolve(const CGridGeometry& grid, CGridCell from) const
{
    const CGridInterRect limits = grid.GetSelectableCells();
    if (limits.IsEmpty())
        return from;
    Walk across(grid.GetColumnAxis(), limits.left, limits.right, from.column, columns);
    // Without a current row, the first step down leads to the first one.
    Walk down(grid.GetRowAxis(), limits.top, limits.bottom, from.row, from.row < 0 && rows == 1 ? 0 : rows);
    across.Run(wrap == Wrap::Columns ? &down : nullptr);
    down.Run(wrap == Wrap::Rows ? &across : nullptr);
    return {across.index, down.index};
}
