#pragma once

#include <cstdint>

// A value that tells whether a key is the right one without giving it away.
class CEncryptionSignature
{
public:
    virtual ~CEncryptionSignature() = default;

    virtual int GetMaxSize() const = 0;
    virtual std::uint8_t* GetData() = 0;

    // The length is 0 until a cipher has built the value.
    int GetLength() const { return m_length; }
    void SetLength(int length) { m_length = length; }

private:
    int m_length = 0;
};

class CTeaSignature : public CEncryptionSignature
{
public:
    int GetMaxSize() const override { return sizeof m_bytes; }
    std::uint8_t* GetData() override { return m_bytes; }

private:
    std::uint8_t m_bytes[33] = {};
};
