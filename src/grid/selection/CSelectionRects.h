#pragma once

#include "grid/axes/GridIndexes.h"

#include <vector>

namespace ZentaGrid {

// The selected cells as normalised rectangles, the oldest first. The rectangles may overlap.
using CSelectionRects = std::vector<CGridInterRect>;

} // namespace ZentaGrid
