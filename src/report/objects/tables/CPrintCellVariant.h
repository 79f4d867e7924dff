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

    // Fills in the text, font and alignment of the value, but not its frame or its span.
    void FillCellValue(CCellValue& value, const CPrintOutput& output);
    // Calls FillCellValue and then runs the statements of the phase Formatting.
    void FormatInCell(CCellValue& value, const CPrintOutput& output);

    CPrintCellSizing sizing;
    CellFlags cellFlags = CellFlag::DecimalAlignment;
    DrawTextFlags textFormat = DefaultTextFormat;
    // Each coordinate that isn't GridIndex::NotSet overrides that of the cell's span.
    QPoint span{0, 0};
    // The property BorderAroundAll has no effect: a merged cell always has one frame around all of it.
    bool borderAroundAll = false;
};
