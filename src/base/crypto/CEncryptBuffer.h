#pragma once

#include <QByteArray>

#include <algorithm>
#include <cstdint>

// A view of bytes that a cipher reads or writes. The view doesn't own the bytes.
class CEncryptBuffer
{
public:
    CEncryptBuffer() = default;
    CEncryptBuffer(std::uint8_t* data, int length) : m_data(data), m_length(length) {}
    virtual ~CEncryptBuffer() = default;

    std::uint8_t* GetData() const { return m_data; }
    int GetLength() const { return m_length; }

protected:
    std::uint8_t* m_data = nullptr;
    int m_length = 0;
};

// A cipher buffer that owns its bytes. It can grow but never shrinks.
class CEncryptBufferAlloc : public CEncryptBuffer
{
public:
    CEncryptBufferAlloc() = default;
    CEncryptBufferAlloc(const CEncryptBufferAlloc&) = delete;
    CEncryptBufferAlloc& operator=(const CEncryptBufferAlloc&) = delete;

    // Makes the buffer at least length bytes long. A buffer that has to grow loses its content.
    void Grow(int length)
    {
        if (length <= m_length)
            return;
        m_bytes.fill(0, length);
        m_data = reinterpret_cast<std::uint8_t*>(m_bytes.data());
        m_length = length;
    }

private:
    QByteArray m_bytes;
};

template<int Length> class CEncryptBufferFixed : public CEncryptBuffer
{
public:
    CEncryptBufferFixed() : CEncryptBuffer(m_bytes, Length) {}
    CEncryptBufferFixed(const CEncryptBufferFixed&) = delete;
    CEncryptBufferFixed& operator=(const CEncryptBufferFixed&) = delete;

private:
    std::uint8_t m_bytes[Length] = {};
};
