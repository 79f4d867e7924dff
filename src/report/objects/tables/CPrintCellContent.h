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
    // When these are set, the row or the column grows to fit the content.
    bool variableHeight = false;
    bool variableWidth = false;
};

// The output and the room with which a cell is filled. Lengths are in pixels.
struct CPrintCellRequest
{
    // Stands for unlimited room. It is small enough that the sum of a few such values still fits in an int.
    static constexpr int Unbounded = 1 << 27;

    // Returns the table's metrics with the given font in place of the table's.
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
    // Removes the text or the objects, but keeps the look and the span.
    void MakeBlank();

    CCellValue value;
    // The variant from which a text cell took this content; null for a cell with objects.
    CPrintCellVariant* variant = nullptr;
    // The page on which a cell with objects or HTML is laid out, and which the value paints; null for plain text.
    std::shared_ptr<CPrintPage> page;
    // The size that the items of that page cover.
    QSize extent{0, 0};
};
