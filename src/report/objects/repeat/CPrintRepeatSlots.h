#pragma once

#include <QRect>

class CPrintLayoutArea;

// Moves the free area from the place of one repetition to that of the next. With columns the next place is beside the
// last; with rows it is the next equal part of the page. With neither, the area is left alone.
class CPrintRepeatSlots
{
public:
    // The present free area becomes the frame for all repetitions. A width or a count of 0 means no columns or no rows.
    // A column may be wider than what is left by the tolerance.
    CPrintRepeatSlots(CPrintLayoutArea& area, int columnWidth, int tolerance, unsigned rows);

    bool HasColumns() const { return m_columnWidth > 0; }
    // Called between two repetitions. It marks the area as full when no slot is left.
    void Next();
    // Called after a complete repetition that reaches the foot of the page. It keeps the page open for the columns
    // beside it, and for later objects that turn out to print nothing.
    void EndFullColumn();
    // Called after the last repetition. It moves the free area below all columns.
    void End();

private:
    void NextColumn();
    void NextRow();
    void BeginBand();

    CPrintLayoutArea& m_area;
    const QRect m_frame;
    const int m_columnWidth;
    const int m_tolerance;
    const int m_rowHeight;
    // A band is one row of repetitions that stand beside each other.
    int m_bandTop;
    int m_bandBottom;
    bool m_hasFullColumn = false;
};
