#include "base/text/CByteBlock.h"

#include <algorithm>

void CByteBlock::Assign(const void* bytes, unsigned size)
{
    if (size != m_size)
        Allocate(size);
    std::copy_n(static_cast<const unsigned char*>(bytes), size, m_data.get());
}

void CByteBlock::EnsureCapacity(unsigned size)
{
    if (m_size < size)
        Allocate(size);
}

void CByteBlock::Allocate(unsigned size)
{
    m_data = size ? std::make_unique<unsigned char[]>(size) : nullptr;
    m_size = size;
}
