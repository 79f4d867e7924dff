#pragma once

#include "report/objects/tables/CPrintGridPart.h"

#include <optional>

class CPrintGrid;
struct CPrintOutput;

// Finds the rows, or the columns, of a grid that go onto a page. A "line" here is a row or a column, and the fixed
// lines are those that every page repeats.
class CGridPageCutter
{
public:
    // What happens to lines that don't fit.
    enum class Overflow {
        // The lines that don't fit go to the next page.
        Break,
        // All lines go to the next page, unless they must stay on this one.
        KeepTogether,
        // The lines that don't fit run off the page.
        Ignore,
    };

    // Qt::Horizontal cuts the columns, Qt::Vertical the rows. The grid's SelectState must have been called.
    CGridPageCutter(CPrintGrid& grid, Qt::Orientation direction, CPrintOutput& output);

    // Returns the lines that follow those of the previous page; before is null on the first page. Returns nothing when
    // the lines should wait for the next page. With mustStay there is always a result that makes progress.
    std::optional<CPrintGridLines> Cut(const CPrintGridLines* before, int room, Overflow overflow, bool mustStay);

private:
    // True when a line of this size fits behind those that are on the page.
    bool Fits(int pixels) const;
    void TakeRoom(int pixels);
    // Returns the pixels that a column has gained by rounding, or lost if negative. A row counts as it is.
    double GetRounding(int pixels) const;
    void AddWhole(int from, int to);
    void AddRange(bool mustStay);
    // Adds the next line, or a piece of it; returns false when the page is full.
    bool AddNext(bool force);
    void GiveBackMergedRows();
    void AddPartlyFitting();

    CPrintGrid& m_grid;
    const Qt::Orientation m_direction;
    CPrintOutput& m_output;
    // The number of lines in the grid, and the range of those between the fixed lines; its end is excluded.
    int m_count;
    int m_dataFirst;
    int m_dataEnd;

    CPrintGridLines m_result;
    qint64 m_room = 0;
    // By how many pixels the columns may overrun the page, because they fit it as the definition measures them.
    double m_tolerance = 0;
};
