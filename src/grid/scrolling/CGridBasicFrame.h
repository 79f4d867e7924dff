#pragma once

#include "widgets/handles/QmWidgetBase.h"

#include <QAbstractScrollArea>

class CGridView;
class QPanGesture;

// The scroll bars and the border around a grid. The grid fills the viewport, gets the frame's focus and is deleted with
// the frame. The bars count whole columns and rows. GUI thread.
class CGridBasicFrame : public QAbstractScrollArea, public QmWidgetBase
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CGridBasicFrame, QmWidgetBase)

    // To put a grid into the frame, construct the grid with the frame as its parent.
    explicit CGridBasicFrame(QWidget* parent = nullptr);
    ~CGridBasicFrame() override;

    QScrollBar* GetBar(Qt::Orientation direction) const
    {
        return direction == Qt::Horizontal ? horizontalScrollBar() : verticalScrollBar();
    }
    // These return the thickness of a bar plus the frame's border, whether the bar is shown or not.
    int HorizontalBarExtent() const;
    int VerticalBarExtent() const;
    // Scrolls by a pan gesture, given in pixels. What is less than a cell is kept for the next call.
    void Pan(const QPoint& distance);

    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

protected:
    bool event(QEvent* event) override;
    bool viewportEvent(QEvent* event) override;
    void scrollContentsBy(int dx, int dy) override;

private:
    friend class CGridView;

    // Null detaches the grid.
    void SetGrid(CGridView* grid);
    // Sets the bars without scrolling the grid. The arguments go by x and y, not by columns and rows.
    void SetScrollSteps(const QSize& page, const QSize& total, const QPoint& value);
    void OnBarAction(Qt::Orientation direction, int action);

    CGridView* m_grid = nullptr;
    bool m_isSettingBars = false;
    QPoint m_panRemainder;
};

// Returns how many whole steps fit in `pixels`, and leaves the remainder there.
int TakeWholeSteps(int& pixels, int step);
