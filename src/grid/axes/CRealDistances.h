#pragma once

#include "paint/measures/CUnitValue.h"

#include <vector>

namespace ZentaGrid {

using CRealDistance = CUnitValue;

// Stands for "no size of its own": such an item takes the default size.
constexpr CRealDistance NoDistance{-1, MeasureUnit::Characters};
constexpr bool IsDistanceSet(const CRealDistance& distance)
{
    return distance.value != -1 && distance.value != -2;
}

// The sizes that were given to rows or columns, by source index: they stay with their
// column when the order changes. An index may be negative.
class CRealDistances
{
public:
    // Returns NoDistance for an index that was given no size.
    CRealDistance GetAt(int index) const;
    void SetAt(int index, const CRealDistance& distance);
    // Returns one more than the highest index that was given a size.
    int GetEnd() const { return static_cast<int>(m_distances.size()) - m_offset; }
    void Clear() { *this = {}; }

private:
    std::vector<CRealDistance> m_distances;
    int m_offset = 0;
};

} // namespace ZentaGrid
