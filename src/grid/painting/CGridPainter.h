#pragma once

#include "grid/core/CGridBasic.h"

// Paints a grid once, on the screen or on paper. For paper it doesn't touch the widget.
class CGridPainter
{
public:
    // The arguments must hold a painter.
    CGridPainter(CGridBasic& grid, const CGridDrawArgs& args);

    void Draw();

    // Frames the rectangle. While the grid lacks the focus, its options may make the frame thin or dashed.
    static void DrawMark(const CGridBasic& grid, QmPainter& painter, const QRect& rect, GridMarkFlags flags);

private:
    struct PlacedFrame
    {
        CFrameElement frame;
        QRect rect;
    };
    struct Colors
    {
        QBrush background;
        QColor text;
    };

    bool FindRange();
    void DrawHeaders();
    void DrawHeader(CGridCell screen);
    void DrawCells();
    void DrawCell(CGridCell screen);
    bool ReadValue(CGridCell cell);
    Colors GetColors(CGridCell cell) const;
    void SelectFont();
    void DrawContents(const CCellDrawContext& context);
    void DrawCheckBox(CGridCell screen);
    QRect GetSpanRect(CGridCell cell, const QPoint& span) const;
    void CollectFrame(CGridCell screen, CGridCell cell, const QRect& rect);
    void TakeNeighbourLines(CFrameElement& frame, CGridCell screen, CGridCell cell);
    void CollectAllFrames();
    void DrawFrames();
    void DrawLines();
    bool WantsMark() const;

    CGridBasic& m_grid;
    const CGridDrawArgs& m_args;
    QmPainter& m_painter;
    const bool m_isOnPaper;
    QPalette m_palette;
    // The cells to paint, by screen indexes.
    CGridInterRect m_range;
    CCellValue m_value;
    // Frames are collected and drawn last, because they lie on the edges between cells, where the next cell's
    // background would cover half of them.
    std::vector<PlacedFrame> m_frames;
    // The rectangles of cells that span several columns or rows. No grid line runs through them.
    std::vector<QRect> m_mergedCells;
};
