#pragma once

#include "grid/axes/GridIndexes.h"

#include <vector>

namespace ZentaGrid {

// The selected cells: normalised rectangles, which may overlap, the oldest first.
using CSelectionRects = std::vector<CGridInterRect>;

} // namespace ZentaGrid
