#pragma once

#include "report/definitions/values/PrintProperty.h"

// The properties that tables add to the definition language.
namespace GridProperty {
enum : int {
    Multi = PrintProperty::Count,
    BorderAroundAll = 160,
    VariableHeight = 161,
    Inherit = 162,
    GridLines = 163,
    VariableWidth = 164,
    RowCondition = 165,
    ColumnCondition = 166,
    RowOrder = 167,
    ColumnOrder = 168,
    MinCountRows = 169,
    MaxCountRows = 170,
    MinCountColumns = 171,
    MaxCountColumns = 172,
    Clip = 173,
    PrintHeadersAlways = 174,
    NoHeaderIfEmpty = 175,
    Multiline = 176,
    LinkParams = 177,
    ColumnWise = 178,
    DefaultInnerMargin = 179,
    AutoRepeat = 180,
    RowRunOverArrayIndices = 181,
    ColumnRunOverArrayIndices = 182,
    PrintBottomPageCell = 183,
    PrintRightPageCell = 184,
    // Documents that extend the language further number theirs from here on.
    Count = 185,
};
}

// The type codes of the items of tables.
namespace GridItemType {
enum : int { Grid = 26, Header = 27, Column = 28, Cell = 29, Block = 30, CellVariant = 31, CellProperty = 32 };
}
