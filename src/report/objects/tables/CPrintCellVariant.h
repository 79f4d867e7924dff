#pragma once

#include "report/objects/tables/CPrintCellContent.h"
#include "report/output/text/CPrintTextObject.h"

// One way in which a text cell can read and look. The cell uses the first whose condition holds.
class CPrintCellVariant : public CPrintTextObject
{
public:
    static constexpr DrawTextFlags DefaultTextFormat = DrawTextFlag::SingleLine | DrawTextFlag::NoPrefix;

    explicit CPrintCellVariant(CPrintObject* cell);

    PrintObjectType GetObjectType() const override { return PrintObjectType::CellVariant; }

    // All of the value but its frame and its span.
    void FillCellValue(CCellValue& value, const CPrintOutput& output);
    // That and the phase Formatting.
    void FormatInCell(CCellValue& value, const CPrintOutput& output);

    CPrintCellSizing sizing;
    CellFlags cellFlags = CellFlag::DecimalAlignment;
    DrawTextFlags textFormat = DefaultTextFormat;
    // A coordinate that isn't GridIndex::NotSet counts in place of the cell's.
    QPoint span{0, 0};
    // Kept for the definition's sake; a merged cell always has one frame around all of it.
    bool borderAroundAll = false;
};
