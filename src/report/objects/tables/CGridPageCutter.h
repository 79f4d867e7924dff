#pragma once

#include "report/objects/tables/CPrintGridPart.h"

#include <optional>

class CPrintGrid;
struct CPrintOutput;

// Finds the rows, or the columns, of a grid that go onto a page.
class CGridPageCutter
{
public:
    // What happens to lines that don't fit.
    enum class Overflow {
        // They go to the next page.
        Break,
        // All lines go there, unless they must stay.
        KeepTogether,
        // They run off the page.
        Ignore,
    };

    // Horizontal stands for the columns. The grid has its state selected.
    CGridPageCutter(CPrintGrid& grid, Qt::Orientation direction, CPrintOutput& output);

    // The lines behind those of the page before, which may be null. Nothing when they had better
    // wait for the next page; with mustStay there is always some progress.
    std::optional<CPrintGridLines> Cut(const CPrintGridLines* before, int room, Overflow overflow, bool mustStay);

private:
    qint64 SumPixels(int from, int to) const;
    void AddWhole(int from, int to);
    void AddRange(bool mustStay);
    // False when the page is full.
    bool AddNext(bool force);
    void GiveBackMergedRows();
    void AddPartlyFitting();

    CPrintGrid& m_grid;
    const Qt::Orientation m_direction;
    CPrintOutput& m_output;
    // The grid's lines, and those between the fixed ones.
    int m_count;
    int m_dataFirst;
    int m_dataEnd;

    CPrintGridLines m_result;
    qint64 m_room = 0;
};
