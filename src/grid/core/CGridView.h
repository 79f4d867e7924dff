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
    // With InFrame the grid lies in its parent if that is a CGridBasicFrame, and otherwise makes a frame inside the
    // parent. NoFrame suits a grid that prints.
    enum class Hosting { InFrame, NoFrame };
    // ScrollTo accepts these special values besides data indexes.
    static constexpr int KeepFirst = -1;
    static constexpr int ToStart = -2;
    static constexpr int ToCurrent = GridIndex::NotSet + 2;

    ~CGridView() override;

    // Returns the widget to place and show, or null without a frame. Deleting a frame deletes its grid, and a grid
    // deletes the frame that it made itself.
    CGridBasicFrame* GetFrame() const { return m_frame; }
    // Takes the grid out of its frame and makes it a plain child of the parent.
    void SetParentWidget(QWidget* parent);
    virtual void CreateInParent(QWidget* parent, const QRect& rect, bool visible);
    // Returns the pixels that the scroll bars and the border add to the grid's size.
    QSize GetFrameExtraSize() const;

    // Ends an open edit and scrolls, so that this column and row are the first behind the fixed ones.
    virtual void ScrollTo(int column, int row, bool clampCurrent = true);
    bool ScrollBy(int columns, int rows);
    // Returns the axes that have to scroll to show the cell, and sets `origin` to the place to scroll to.
    GridAxes GetOriginToShow(CGridCell cell, CGridCell& origin, ZentaGrid::CDistances::RevealFlags flags = {}) const;
    // Updates the scroll bars. The update is put off while the axes aren't measured or redrawing is suspended.
    void UpdateScrollRanges();
    // The setting names the axes that get a scroll bar when their items don't fit. By default both do.
    GridAxes GetScrollSetting() const { return m_scrollSetting; }
    void SetScrollSetting(GridAxes axes);
    // The width of these sizes counts columns, and their height counts rows.
    QSize GetScrollableCounts() const { return m_scrollable; }
    QSize GetPageCounts() const { return m_page; }
    // Without a frame, the maximum is GridIndex::ToEnd and the value is GridIndex::NotSet.
    int GetScrollMaximum(Qt::Orientation bar) const;
    int GetScrollValue(Qt::Orientation bar) const;
    // Moves the bar, and the grid follows it. Does nothing without a frame, or while the grid sets its bars.
    void SetScrollValue(Qt::Orientation bar, int value);
    // When the grid counts the items that it shows, it assumes at least this size in pixels.
    void SetMinimumExtent(const QSize& extent) { m_minimumExtent = extent; }

    // These schedule a repaint. They take data indexes, unless the name says otherwise.
    void InvalidateCell(CGridCell cell) { InvalidateRange(CGridInterRect::Of(cell)); }
    void InvalidateRange(const CGridInterRect& range);
    // Repaints the cells that lie in one of the two ranges but not in both.
    void InvalidateRangeDiff(const CGridInterRect& a, const CGridInterRect& b);
    void InvalidateRows(int first, int last)
    {
        InvalidateRange({GridIndex::Header, std::max(first, 0), GridIndex::Last, last});
    }
    void InvalidateColumns(int first, int last)
    {
        InvalidateRange({std::max(first, 0), GridIndex::Header, last, GridIndex::Last});
    }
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
    // Repaints from the top of one row to the top of the other.
    void InvalidateRowSpan(int from, int to);

    // Sets the least and the most columns and rows that the size hint covers.
    void SetSizeHintCounts(const QSize& minimum, const QSize& maximum);
    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

protected:
    CGridView(const QmWidgetBase* parent, Hosting hosting);

    // Commits an open edit. Returns false when an edit is open and can't be ended.
    virtual bool EndOpenEdit() = 0;
    virtual void OnScrolled(bool clampCurrent) = 0;

    // Returns what to repaint when the cells change: also what is drawn so many pixels beyond them, and the rest of
    // their rows, since a text may run over the cells at its right.
    QRect GetRepaintArea(const QRect& cells, int reach) const;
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
