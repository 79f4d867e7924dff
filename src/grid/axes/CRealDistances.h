#pragma once

#include "paint/measures/CUnitValue.h"

#include <vector>

namespace ZentaGrid {

using CRealDistance = CUnitValue;

// The size of an item that has none of its own.
constexpr CRealDistance NoDistance{-1, MeasureUnit::Characters};
constexpr bool IsDistanceSet(const CRealDistance& distance) { return distance.value != -1 && distance.value != -2; }

// The sizes that were given to rows or columns, by source index: they stay with their
// column when the order changes. An index may be negative.
class CRealDistances
{
public:
    // NoDistance where none was set.
    CRealDistance GetAt(int index) const;
    void SetAt(int index, const CRealDistance& distance);
    // One more than the highest index.
    int GetEnd() const { return static_cast<int>(m_distances.size()) - m_offset; }
    void Clear() { *this = {}; }

private:
    std::vector<CRealDistance> m_distances;
    int m_offset = 0;
};

} // namespace ZentaGrid
