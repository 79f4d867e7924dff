#pragma once

#include "base/crypto/CEncryptionBase.h"

#include <array>
#include <vector>

// The XTEA cipher with blocks of 8 bytes, keys of 16 bytes and 32 cycles. Not thread-safe.
class CTEA : public CEncryptionBase
{
public:
    CTEA() : CEncryptionBase(BlockLength, WindowLength) {}

    // A rolling key may be longer than 16 bytes. It is cut into windows of 16 bytes, and without chaining the blocks of
    // a call use those windows in turn. Call this before setting the key.
    void SetRollingKey(bool on) { m_rollingKey = on; }

    // A key that is too short is repeated. startVector must hold BlockLength bytes. Setting a key restarts the
    // chaining.
    void SetKeyBytes(const char* key, int length, const std::uint8_t* startVector, int chainMode, int fillMode);
    // Takes the key in the form that CScrambledBlob::ScrambleTextPlain writes.
    void SetKey(const char* scrambledKey, int length, const std::uint8_t* startVector, int chainMode, int fillMode);

    void BuildSignature(CEncryptionSignature& signature) const override;
    int EncryptBuffer(const CEncryptBuffer& input, CEncryptBuffer& output) override;
    int DecryptBuffer(const CEncryptBuffer& input, CEncryptBuffer& output) override;
    void ResetChain() override;

    // These convert one block with the first 16 bytes of the key. Input and output may be the same memory.
    void Encipher(const std::uint8_t* input, std::uint8_t* output) const;
    void Decipher(const std::uint8_t* input, std::uint8_t* output) const;

private:
    static constexpr int BlockLength = 8;
    static constexpr int WindowLength = 16;
    using Window = std::array<std::uint32_t, 4>;
    using Block = std::array<std::uint8_t, BlockLength>;

    const Window& GetWindow(int block) const;
    int RequireBlocks(const CEncryptBuffer& input) const;

    bool m_rollingKey = false;
    QByteArray m_key;
    std::vector<Window> m_windows;
    Block m_startVector{};
    Block m_chain{};
};
