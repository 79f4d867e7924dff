#pragma once

#include "base/strings/QCString.h"
#include "paint/measures/CUnitValue.h"

#include <optional>

class CAppSettingsClass;
class CGridGeometry;

// These store and restore the user's layout of a grid in three settings: "ColumnOrder" (such as " 2 0 1"),
// "ColumnWidth" (the default, then the width of each source column) and "RowHeight" (the default). A damaged text is
// read as far as it makes sense.
void WriteGridLayout(const CGridGeometry& grid, CAppSettingsClass& settings);
void ReadGridLayout(CGridGeometry& grid, const CAppSettingsClass& settings);

// Writes a measure like "(80 9)": the value as an unsigned number, then the number of the unit.
QString FormatMeasure(const CUnitValue& measure);
// Reads what FormatMeasure writes, and also "12" as eighths of a character and "-12" as twips. On success the cursor
// moves behind the measure.
std::optional<CUnitValue> ParseMeasure(const ZnChar** cursor);
