#include "grid/axes/CRealDistances.h"

namespace ZentaGrid {

CRealDistance CRealDistances::GetAt(int index) const
{
    return index >= -m_offset && index < GetEnd() ? m_distances[index + m_offset] : NoDistance;
}

void CRealDistances::SetAt(int index, const CRealDistance& distance)
{
    if (index < -m_offset) {
        m_distances.insert(m_distances.begin(), -index - m_offset, NoDistance);
        m_offset = -index;
    }
    if (index >= GetEnd())
        m_distances.resize(std::size_t(index + m_offset) + 1, NoDistance);
    m_distances[index + m_offset] = distance;
}

} // namespace ZentaGrid
