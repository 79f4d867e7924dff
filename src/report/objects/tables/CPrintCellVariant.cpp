#include "report/objects/tables/CPrintCellVariant.h"

#include "report/objects/base/CPrintOutput.h"
#include "report/objects/base/PrintGeometry.h"

CPrintCellVariant::CPrintCellVariant(CPrintObject* cell) : CPrintTextObject(cell)
{
    SetFlags(GetFlags() | PrintAlign::InCell);
    sizing.minHeight = {1, MeasureUnit::Characters};
}

void CPrintCellVariant::FillCellValue(CCellValue& value, const CPrintOutput& output)
{
    value.flags = cellFlags;
    value.textFormat = textFormat;
    value.SetTextOffset(GetOffsetInDevice(output));
    value.decimalChar = GetAlignChar();
    value.innerMargins = EdgesToMargins(GetTextDeviceRect(output));
    value.fontElement = GetFontElement();
    value.AssignText(BuildText());
}

void CPrintCellVariant::FormatInCell(CCellValue& value, const CPrintOutput& output)
{
    FillCellValue(value, output);
    ExecutePhaseExpressions(PrintPhase::Formatting);
}
