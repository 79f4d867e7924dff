#include "grid/core/CGridView.h"

#include "grid/scrolling/CGridBasicFrame.h"

#include <QScopedValueRollback>
#include <QScrollBar>
#include <QWheelEvent>

using ZentaGrid::CDistances;

namespace {

// Frames lie on the edges of cells and reach so far beyond them.
constexpr int Overhang = 2;
// Four notches of the wheel turn a page.
constexpr int WheelAnglePerPage = 480;

int ResolveFirst(const CDistances& axis, int wanted, bool scrolls)
{
    if (!scrolls || wanted == CGridView::KeepFirst)
        return axis.GetFirstShown();
    return std::max(wanted, axis.GetLeading());
}

int GetScrollable(const CDistances& axis, bool pastEnd)
{
    return std::max(axis.GetCount() - axis.GetLeading() - axis.GetTrailing(), 0) + (pastEnd ? 1 : 0);
}

int GetPage(const CDistances& axis, int scrollable, bool hasBar)
{
    const bool isScrolled = axis.GetFirstShown() > axis.GetLeading();
    if (!hasBar || (!isScrolled && axis.GetFullyShown() >= GetScrollable(axis, false)))
        return scrollable;
    // At the end of a scrolled axis there is more room than items.
    const int page = isScrolled && axis.GetFirstShown() + axis.GetFullyShown() >= axis.GetCount() - axis.GetTrailing()
                         ? scrollable - (axis.GetFirstShown() - axis.GetLeading())
                         : axis.GetFullyShown();
    return std::max(std::min(page, scrollable - 1), 1);
}

int GetWheelSteps(int page, int angle)
{
    const int steps = static_cast<int>(qint64(page) * angle / WheelAnglePerPage);
    return steps != 0 ? steps : (angle > 0) - (angle < 0);
}

int GetExtent(const CDistances& axis, int count, int minimum, int maximum)
{
    return axis.GetDistanceBetween(0, std::min(std::max(count, minimum), maximum))
           + axis.GetItemSize(GridIndex::Header);
}

} // namespace

CGridView::CGridView(const QmWidgetBase* parent, Hosting hosting) : QmView(parent)
{
    setFocusPolicy(Qt::WheelFocus);
    setMouseTracking(true);
    setBackgroundRole(QPalette::Base);
    setAutoFillBackground(true);
    if (hosting == Hosting::InFrame)
        AttachFrame(parentWidget());
}

CGridView::~CGridView()
{
    DetachOwnedFrame();
}

void CGridView::AttachFrame(QWidget* parent)
{
    m_frame = qobject_cast<CGridBasicFrame*>(parent);
    m_ownsFrame = !m_frame;
    if (m_ownsFrame)
        m_frame = new CGridBasicFrame(parent);
    m_frame->SetGrid(this);
}

void CGridView::DetachOwnedFrame()
{
    CGridBasicFrame* frame = std::exchange(m_frame, nullptr);
    if (!frame)
        return;
    frame->SetGrid(nullptr);
    if (!m_ownsFrame)
        return;
    setParent(nullptr);
    delete frame;
}

void CGridView::SetParentWidget(QWidget* parent)
{
    if (parent == (m_frame ? m_frame : parentWidget()))
        return;
    DetachOwnedFrame();
    setParent(parent);
}

void CGridView::CreateInParent(QWidget* parent, const QRect& rect, bool visible)
{
    SetParentWidget(parent);
    setGeometry(rect);
    setVisible(visible);
}

QSize CGridView::GetFrameExtraSize() const
{
    return m_frame ? QSize(m_frame->VerticalBarExtent(), m_frame->HorizontalBarExtent()) : QSize(0, 0);
}

void CGridView::ScrollTo(int column, int row, bool clampCurrent)
{
    if (m_isScrolling || IsPrinting())
        return;
    const QScopedValueRollback guard(m_isScrolling, true);
    if (!EndOpenEdit())
        return;
    if (!AreAxesMeasured())
        UpdateMetrics(nullptr);

    const CGridCell from = GetShownOrigin();
    const CGridCell to{ResolveFirst(GetColumnAxis(), column, !HasOption(GridOption::ColumnsDontScroll)),
        ResolveFirst(GetRowAxis(), row, !HasOption(GridOption::RowsDontScroll))};
    if (to == from)
        return;
    ScrollContents(from, to);
    if (to.column != from.column)
        GetColumnAxis().SetFirst(to.column);
    if (to.row != from.row)
        GetRowAxis().SetFirst(to.row);
    UpdateScrollRanges();
    OnScrolled(clampCurrent);
}

void CGridView::ScrollContents(CGridCell from, CGridCell to)
{
    // Painted pixels can be reused only for vertical scrolling over rows of one height. Texts run over from column to
    // column, and sizes that aren't whole pixels are rounded anew from the first shown item on.
    const CDistances& rows = GetRowAxis();
    if (to.column != from.column || rows.GetRealDistances().GetEnd() > 0 || HasOption(GridOption::SwappedAxes)) {
        update();
        return;
    }
    const int top = rows.GetPosition(rows.GetLeading());
    const int distance = rows.GetDistanceBetween(to.row, from.row);
    scroll(0, distance, rect().adjusted(0, top, 0, 0));
    const QRect edge(0, top - Overhang, width(), 2 * Overhang);
    update(QRegion(edge) + edge.translated(0, distance));
}

bool CGridView::ScrollBy(int columns, int rows)
{
    const CGridCell from = GetShownOrigin();
    const CGridInterRect limits = GetSelectableCells();
    const auto step = [](int first, int by, int last) {
        return by == 0 ? first : static_cast<int>(std::clamp<qint64>(qint64(first) + by, 0, std::max(last, 0)));
    };
    const CGridCell to{step(from.column, columns, limits.right), step(from.row, rows, limits.bottom)};
    if (to != from)
        ScrollTo(to.column, to.row);
    return GetShownOrigin() != from;
}

GridAxes CGridView::GetOriginToShow(CGridCell cell, CGridCell& origin, CDistances::RevealFlags flags) const
{
    origin = GetShownOrigin();
    if (IsPrinting() || !AreAxesMeasured())
        return {};
    GridAxes moving;
    moving.setFlag(GridAxis::Columns,
        !HasOption(GridOption::ColumnsDontScroll) && GetColumnAxis().FirstToShow(cell.column, origin.column, flags));
    moving.setFlag(GridAxis::Rows,
        !HasOption(GridOption::RowsDontScroll) && GetRowAxis().FirstToShow(cell.row, origin.row, flags));
    return moving;
}

void CGridView::UpdateScrollRanges()
{
    if (IsPrinting())
        return;
    if (!AreAxesMeasured() || HasOption(GridOption::RedrawSuspended)) {
        SetState(GridState::ScrollUpdatePending);
        return;
    }
    if (HasState(GridState::ScrollUpdatePending)) {
        SetState(GridState::ScrollUpdatePending, false);
        UpdateAxes(GridAxis::Both, MakeMetricsContext());
    }
    GetColumnAxis().UpdateShownRange();
    GetRowAxis().UpdateShownRange();

    const bool pastEnd = !HasOption(GridOption::NoScrollPastEnd);
    m_scrollable = {GetScrollable(GetColumnAxis(), pastEnd), GetScrollable(GetRowAxis(), pastEnd)};
    m_page = {GetPage(GetColumnAxis(), m_scrollable.width(), m_scrollSetting.testFlag(GridAxis::Columns)),
        GetPage(GetRowAxis(), m_scrollable.height(), m_scrollSetting.testFlag(GridAxis::Rows))};
    UpdateScrollBars();
}

void CGridView::SetScrollSetting(GridAxes axes)
{
    m_scrollSetting = axes;
    UpdateScrollRanges();
}

void CGridView::UpdateScrollBars()
{
    if (!m_frame)
        return;
    const CGridCell origin = GetShownOrigin();
    const CGridInterRect fixed = GetFixedCounts();
    const QPoint value(origin.column - fixed.left, origin.row - fixed.top);
    // Each bar takes room and can make the other one necessary, so both go when everything fits without them.
    const QSize room = m_frame->maximumViewportSize();
    const bool fits =
        value.isNull() && GetContentRect().width() <= room.width() && GetContentRect().height() <= room.height();
    if (fits)
        m_page = m_scrollable;
    m_frame->SetScrollSteps(Oriented(m_page), Oriented(m_scrollable), Oriented(value));
}

int CGridView::GetScrollMaximum(Qt::Orientation bar) const
{
    return m_frame ? m_frame->GetBar(bar)->maximum() : GridIndex::ToEnd;
}

int CGridView::GetScrollValue(Qt::Orientation bar) const
{
    return m_frame ? m_frame->GetBar(bar)->value() : GridIndex::NotSet;
}

void CGridView::SetScrollValue(Qt::Orientation bar, int value)
{
    if (m_frame && !m_frame->m_isSettingBars)
        m_frame->GetBar(bar)->setValue(value);
}

void CGridView::InvalidateRect(const CGridInterRect& screen)
{
    if (!IsPrinting())
        InvalidatePixels(GetRepaintArea(GetCellRect(screen), Overhang));
}

void CGridView::InvalidateRowBand(int first, int last)
{
    InvalidateRect(CGridInterRect{GridIndex::Header, first, GridIndex::Last, last});
}

void CGridView::InvalidateColumnBand(int first, int last)
{
    InvalidateRect(CGridInterRect{first, GridIndex::Header, last, GridIndex::Last});
}

void CGridView::InvalidateRowSpan(int from, int to)
{
    if (from != to)
        InvalidateRowBand(std::min(from, to), std::max(from, to) - 1);
}

void CGridView::InvalidateRange(const CGridInterRect& range)
{
    if (!IsPrinting())
        InvalidatePixels(GetRepaintArea(RedrawCells(range, RangeEnd::Included), Overhang));
}

void CGridView::InvalidateRangeDiff(const CGridInterRect& a, const CGridInterRect& b)
{
    if (IsPrinting())
        return;
    const CGridInterRect common = a.Intersected(b);
    const QRect same = common.IsEmpty()
                           ? QRect()
                           : RedrawCells(common, RangeEnd::Included).adjusted(Overhang, Overhang, -Overhang, -Overhang);
    const auto area = [this](const CGridInterRect& range) {
        return QRegion(GetRepaintArea(RedrawCells(range, RangeEnd::Included), Overhang));
    };
    InvalidatePixels(area(a) + area(b) - (same & rect()));
}

QRect CGridView::GetRepaintArea(const QRect& cells, int reach) const
{
    if (cells.isEmpty())
        return {};
    return QRect(cells.topLeft() - QPoint(reach, reach), QPoint(width(), cells.bottom() + reach)) & rect();
}

void CGridView::InvalidatePixels(const QRegion& region)
{
    if (!IsPrinting() && !HasOption(GridOption::RedrawSuspended))
        update(region);
}

void CGridView::OnGeometryChanged()
{
    UpdateScrollRanges();
    update();
    updateGeometry();
    if (m_frame)
        m_frame->updateGeometry();
}

void CGridView::SetSizeHintCounts(const QSize& minimum, const QSize& maximum)
{
    m_hintMinimum = minimum;
    m_hintMaximum = maximum;
}

QSize CGridView::sizeHint() const
{
    if (!AreAxesMeasured())
        const_cast<CGridView*>(this)->UpdateMetrics(nullptr);
    const QSize extent(GetExtent(GetColumnAxis(), GetColumnCount(), m_hintMinimum.width(), m_hintMaximum.width()),
        GetExtent(GetRowAxis(), GetRowCount(), m_hintMinimum.height(), m_hintMaximum.height()));
    return Oriented(extent).boundedTo({QWIDGETSIZE_MAX, QWIDGETSIZE_MAX});
}

QSize CGridView::minimumSizeHint() const
{
    const CMetricsContext context = MakeMetricsContext();
    return Oriented(QSize(HasHeaderRow() ? GetColumnAxis().MeasureItem(context, GridIndex::Default) - 1 : -1,
        HasHeaderColumn() ? GetRowAxis().MeasureItem(context, GridIndex::Default) - 1 : -1));
}

void CGridView::resizeEvent(QResizeEvent*)
{
    UpdateScrollRanges();
    if (!AreAxesMeasured())
        return;
    const QSize room = Oriented(size());
    const auto first = [](const CDistances& axis, int extent) {
        return GetExtent(axis, axis.GetCount(), 0, GridIndex::ToEnd) <= extent ? axis.GetLeading()
                                                                               : axis.GetFirstShown();
    };
    const CGridCell origin{first(GetColumnAxis(), room.width()), first(GetRowAxis(), room.height())};
    if (origin != GetShownOrigin())
        ScrollTo(origin.column, origin.row);
}

void CGridView::wheelEvent(QWheelEvent* event)
{
    // The frame turns the wheel event into steps of its scroll bars.
    if (m_frame) {
        event->ignore();
        return;
    }
    const CGridCell origin = GetShownOrigin();
    if (event->pixelDelta().isNull()) {
        const QPoint angle = Oriented(event->angleDelta());
        ScrollBy(-GetWheelSteps(m_page.width(), angle.x()), -GetWheelSteps(m_page.height(), angle.y()));
        return;
    }
    m_wheelRemainder -= Oriented(event->pixelDelta());
    ScrollBy(TakeWholeSteps(m_wheelRemainder.rx(), std::max(GetColumnAxis().ItemPixels(origin.column), 1)),
        TakeWholeSteps(m_wheelRemainder.ry(), std::max(GetRowAxis().ItemPixels(origin.row), 1)));
}
