#pragma once

#include "grid/cells/CCellValue.h"
#include "paint/measures/CMetricsContext.h"

#include <memory>

class CPrintCellVariant;
class CPrintPage;
struct CPrintOutput;

// How large a cell wants its row and its column to be.
struct CPrintCellSizing
{
    CDimensionalValue minHeight;
    CDimensionalValue maxHeight;
    CDimensionalValue minWidth;
    CDimensionalValue maxWidth;
    // The row, or the column, grows to the content.
    bool variableHeight = false;
    bool variableWidth = false;
};

// Where a cell is filled; lengths in pixels.
struct CPrintCellRequest
{
    // Sums of a few of these still fit in an int.
    static constexpr int Unbounded = 1 << 27;

    // Of the grid, on the output's device, with another font.
    CMetricsContext MakeMetrics(const CFontElement& element) const;

    CPrintOutput& output;
    const CMetricsContext& metrics;
    // What the grid keeps free to the left and the right of every text.
    int textMargin;
    QSize room;
};

// What a cell shows at one position of its table. Copies share the page.
struct CPrintCellContent
{
    bool IsBlank() const;
    // Look and span stay.
    void MakeBlank();

    CCellValue value;
    // That a text cell took it from.
    CPrintCellVariant* variant = nullptr;
    // Of a cell with objects or HTML, which the value paints; null for plain text.
    std::shared_ptr<CPrintPage> page;
    // What the page's items cover.
    QSize extent{0, 0};
};
