#pragma once

#include <QRect>

class CPrintLayoutArea;

// Moves the free area from the place of one repetition to that of the next: beside it when there
// are columns, to the next equal part of the page when there are rows, else nowhere.
class CPrintRepeatSlots
{
public:
    // The area as it is now is the frame of all repetitions. 0 stands for no columns, or no rows.
    CPrintRepeatSlots(CPrintLayoutArea& area, int columnWidth, unsigned rows);

    bool HasColumns() const { return m_columnWidth > 0; }
    // After a repetition. The area is full when no row is left.
    void Next();
    // After a repetition that is complete and reaches the foot of the page. The page stays open,
    // for the columns beside it and for objects below that turn out to print nothing.
    void EndFullColumn();
    // After the last one: the area begins below all columns.
    void End();

private:
    void NextColumn();
    void NextRow();
    void BeginBand();

    CPrintLayoutArea& m_area;
    const QRect m_frame;
    const int m_columnWidth;
    const int m_rowHeight;
    // Of the repetitions that stand beside each other.
    int m_bandTop;
    int m_bandBottom;
    bool m_hasFullColumn = false;
};
