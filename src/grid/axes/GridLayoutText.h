#pragma once

#include "base/strings/QCString.h"
#include "paint/measures/CUnitValue.h"

#include <optional>

class CAppSettingsClass;
class CGridGeometry;

// What the user made of a grid, as the settings "ColumnOrder" (" 2 0 1"), "ColumnWidth" (the
// default and then each source column's) and "RowHeight" (the default). A text is read as far
// as it makes sense.
void WriteGridLayout(const CGridGeometry& grid, CAppSettingsClass& settings);
void ReadGridLayout(CGridGeometry& grid, const CAppSettingsClass& settings);

// "(80 9)": the number, without a sign, and the unit.
QString FormatMeasure(const CUnitValue& measure);
// Also "12" for eighths of a character and "-12" for twips. The cursor moves behind it.
std::optional<CUnitValue> ParseMeasure(const ZnChar** cursor);
