#pragma once

#include <QByteArray>

#include <algorithm>
#include <cstdint>

// Bytes that a cipher reads or writes. It doesn't own them.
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

// Owns its bytes and only grows.
class CEncryptBufferAlloc : public CEncryptBuffer
{
public:
    CEncryptBufferAlloc() = default;
    CEncryptBufferAlloc(const CEncryptBufferAlloc&) = delete;
    CEncryptBufferAlloc& operator=(const CEncryptBufferAlloc&) = delete;

    // Discards the bytes when there are fewer than length.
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
