#pragma once

#include "internet/InternetExport.h"

#include <memory>

namespace ZnInternet {

struct CHttpBufferData
{
    std::unique_ptr<unsigned char[]> data;
    unsigned allocSize = 0;
    unsigned length = 0;
};

// A buffer for the bytes of a reply.
class ZN_INTERNET_EXPORT CHttpBuffer
{
public:
    CHttpBuffer() = default;
    ~CHttpBuffer();
    CHttpBuffer(const CHttpBuffer&) = delete;
    CHttpBuffer& operator=(const CHttpBuffer&) = delete;

    bool IsEmpty() const { return m_data.length == 0; }
    unsigned GetLength() const { return m_data.length; }
    // The length isn't checked against the allocated size, so call Realloc first.
    void SetLength(unsigned length) { m_data.length = length; }
    unsigned GetAllocSize() const { return m_data.allocSize; }

    // Makes room for at least `size` bytes, in steps of 256. The buffer never shrinks, and the bytes in use stay.
    void Realloc(unsigned size);
    // Replaces the contents with a copy of the bytes.
    void Assign(const void* bytes, unsigned length);

    void* GetBuffer() const { return m_data.data.get(); }
    unsigned char* GetByteBuffer() const { return m_data.data.get(); }
    unsigned char* GetByteAfterUsedBuffer() const { return GetByteBuffer() + m_data.length; }
    CHttpBufferData* GetData() { return &m_data; }

private:
    CHttpBufferData m_data;
};

} // namespace ZnInternet
