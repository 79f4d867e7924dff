#pragma once

#include "widgets/handles/QmWidgetBase.h"

#include <QAbstractScrollArea>

class CGridView;
class QPanGesture;

// The scroll bars and the border around a grid, which fills its viewport, takes its focus and
// ends with it. The bars count whole columns and rows. GUI thread.
class CGridBasicFrame : public QAbstractScrollArea, public QmWidgetBase
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CGridBasicFrame, QmWidgetBase)

    // A grid comes by being made with the frame as its parent.
    explicit CGridBasicFrame(QWidget* parent = nullptr);
    ~CGridBasicFrame() override;

    QScrollBar* GetBar(Qt::Orientation direction) const { return direction == Qt::Horizontal ? horizontalScrollBar() : verticalScrollBar(); }
    // With the frame's own border, whether the bar is shown or not.
    int HorizontalBarExtent() const;
    int VerticalBarExtent() const;
    // A move of the fingers in pixels; what is less than a cell waits for the next one.
    void Pan(const QPoint& distance);

    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

protected:
    bool event(QEvent* event) override;
    bool viewportEvent(QEvent* event) override;
    void scrollContentsBy(int dx, int dy) override;

private:
    friend class CGridView;

    // Null lets the grid go.
    void SetGrid(CGridView* grid);
    // By x and y, not by columns and rows. The grid isn't told.
    void SetScrollSteps(const QSize& page, const QSize& total, const QPoint& value);
    void OnBarAction(Qt::Orientation direction, int action);

    CGridView* m_grid = nullptr;
    bool m_isSettingBars = false;
    QPoint m_panRemainder;
};

// Returns how many steps of that size the pixels hold, and leaves the rest in them.
int TakeWholeSteps(int& pixels, int step);
