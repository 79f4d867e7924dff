#pragma once

#include <memory>

// An owned block of raw bytes, such as a setting's value.
class CByteBlock
{
public:
    void Assign(const void* bytes, unsigned size);
    // Makes the block at least size bytes large; a block that grows loses its content.
    void EnsureCapacity(unsigned size);

    unsigned char* GetData() { return m_data.get(); }
    const unsigned char* GetData() const { return m_data.get(); }
    unsigned GetSize() const { return m_size; }

private:
    void Allocate(unsigned size);

    std::unique_ptr<unsigned char[]> m_data;
    unsigned m_size = 0;
};
