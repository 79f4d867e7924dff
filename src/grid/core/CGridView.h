#pragma once

#include "grid/core/CGridGeometry.h"
#include "widgets/handles/QmWidget.h"

class CGridBasicFrame;

// The layer of a grid that is a widget: it lies in a frame with scroll bars, scrolls by whole
// rows and columns, and knows what to repaint. GUI thread; while the grid prints, nothing
// here touches the widget.
class CGridView : public QmView, public CGridGeometry
{
    Q_OBJECT
public:
    // In the parent when that is a CGridBasicFrame, else in a new frame in the parent; or, as
    // for a grid that prints, without one.
    enum class Hosting { InFrame, NoFrame };
    // For ScrollTo, besides data indexes.
    static constexpr int KeepFirst = -1;
    static constexpr int ToStart = -2;
    static constexpr int ToCurrent = GridIndex::NotSet + 2;

    ~CGridView() override;

    // The widget to place and to show. A frame ends its grid; one that the grid made ends with it.
    CGridBasicFrame* GetFrame() const { return m_frame; }
    // Leaves the frame.
    void SetParentWidget(QWidget* parent);
    virtual void CreateInParent(QWidget* parent, const QRect& rect, bool visible);
    // What the scroll bars add to the size.
    QSize GetFrameExtraSize() const;

    // Makes these the first column and row behind the fixed ones, after ending an edit.
    virtual void ScrollTo(int column, int row, bool clampCurrent = true);
    bool ScrollBy(int columns, int rows);
    // The axes that have to scroll for the cell to be seen, and where to.
    GridAxes GetOriginToShow(CGridCell cell, CGridCell& origin, ZentaGrid::CDistances::RevealFlags flags = {}) const;
    // Waits while the axes aren't measured or redrawing is suspended.
    void UpdateScrollRanges();
    // The axes that get a scroll bar when their items don't fit. At first both do.
    GridAxes GetScrollSetting() const { return m_scrollSetting; }
    void SetScrollSetting(GridAxes axes);
    // In columns and rows.
    QSize GetScrollableCounts() const { return m_scrollable; }
    QSize GetPageCounts() const { return m_page; }
    // GridIndex::ToEnd and NotSet without a frame.
    int GetScrollMaximum(Qt::Orientation bar) const;
    int GetScrollValue(Qt::Orientation bar) const;
    // Moves the bar, and the grid follows it. Does nothing without a frame, or while the grid sets its bars.
    void SetScrollValue(Qt::Orientation bar, int value);
    // The grid counts what it shows as if it were at least so large.
    void SetMinimumExtent(const QSize& extent) { m_minimumExtent = extent; }

    // They schedule a repaint. Data indexes, unless the name tells otherwise.
    void InvalidateCell(CGridCell cell) { InvalidateRange(CGridInterRect::Of(cell)); }
    void InvalidateRange(const CGridInterRect& range);
    // Where the two differ.
    void InvalidateRangeDiff(const CGridInterRect& a, const CGridInterRect& b);
    void InvalidateRows(int first, int last) { InvalidateRange({GridIndex::Header, std::max(first, 0), GridIndex::Last, last}); }
    void InvalidateColumns(int first, int last) { InvalidateRange({std::max(first, 0), GridIndex::Header, last, GridIndex::Last}); }
    void InvalidateDataRow(int row) { InvalidateRows(row, row); }
    void InvalidateDataColumn(int column) { InvalidateColumns(column, column); }
    void InvalidateSourceRow(int source) { InvalidateDataRow(SourceToRow(source)); }
    void InvalidateSourceColumn(int source) { InvalidateDataColumn(SourceToColumn(source)); }
    void InvalidatePixels(const QRegion& region);

    // These schedule a repaint by screen indexes, which may name a header or lie behind the last item.
    void InvalidateRect(const CGridInterRect& screen);
    using QmView::InvalidateRect;
    void InvalidateRowBand(int first, int last);
    void InvalidateColumnBand(int first, int last);
    void InvalidateRow(int row) { InvalidateRowBand(row, row); }
    void InvalidateColumn(int column) { InvalidateColumnBand(column, column); }
    // From the top of one row to the top of the other.
    void InvalidateRowSpan(int from, int to);

    // The size hint spans at least and at most so many columns and rows.
    void SetSizeHintCounts(const QSize& minimum, const QSize& maximum);
    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

protected:
    CGridView(const QmWidgetBase* parent, Hosting hosting);

    // False when an edit is open and can't be ended.
    virtual bool EndOpenEdit() = 0;
    virtual void OnScrolled(bool clampCurrent) = 0;

    QSize GetViewSize() const override { return size().expandedTo(m_minimumExtent); }
    void OnGeometryChanged() override;
    void resizeEvent(QResizeEvent* event) override;
    void wheelEvent(QWheelEvent* event) override;

private:
    friend class CGridBasicFrame;

    void AttachFrame(QWidget* parent);
    void DetachOwnedFrame();
    void ScrollContents(CGridCell from, CGridCell to);
    void UpdateScrollBars();

    CGridBasicFrame* m_frame = nullptr;
    bool m_ownsFrame = false;
    bool m_isScrolling = false;
    GridAxes m_scrollSetting = GridAxis::Both;
    // The pixels that the wheel has turned along the columns and the rows without making a whole item yet.
    QPoint m_wheelRemainder;
    QSize m_scrollable{0, 0};
    QSize m_page{0, 0};
    QSize m_minimumExtent{0, 0};
    QSize m_hintMinimum{0, 0};
    QSize m_hintMaximum{GridIndex::ToEnd, GridIndex::ToEnd};
};
