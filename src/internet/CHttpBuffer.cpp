#include "internet/CHttpBuffer.h"

#include <algorithm>

namespace ZnInternet {

CHttpBuffer::~CHttpBuffer() = default;

void CHttpBuffer::Realloc(unsigned size)
{
    if (size <= m_data.allocSize)
        return;
    const unsigned newSize = ((size - 1) & ~0xFFu) + 0x100;
    auto block = std::make_unique<unsigned char[]>(newSize);
    std::copy_n(m_data.data.get(), std::min(m_data.length, m_data.allocSize), block.get());
    m_data.data = std::move(block);
    m_data.allocSize = newSize;
}

void CHttpBuffer::Assign(const void* bytes, unsigned length)
{
    m_data = {};
    Realloc(length);
    std::copy_n(static_cast<const unsigned char*>(bytes), length, m_data.data.get());
    m_data.length = length;
}

} // namespace ZnInternet
