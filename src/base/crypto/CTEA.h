#pragma once

#include "base/crypto/CEncryptionBase.h"

#include <array>
#include <vector>

// The XTEA cipher: blocks of 8 bytes, keys of 16, 32 cycles. One thread at a time.
class CTEA : public CEncryptionBase
{
public:
    CTEA() : CEncryptionBase(BlockLength, WindowLength) {}

    // With a rolling key a longer key counts whole: without chaining, block k of a call
    // uses its k-th window of 16 bytes. Set before the key.
    void SetRollingKey(bool on) { m_rollingKey = on; }

    // A short key is repeated. startVector: BlockLength bytes; setting one restarts the
    // chaining.
    void SetKeyBytes(const char* key, int length, const std::uint8_t* startVector, int chainMode, int fillMode);
    // The key as CScrambledBlob::ScrambleTextPlain wrote it.
    void SetKey(const char* scrambledKey, int length, const std::uint8_t* startVector, int chainMode, int fillMode);

    void BuildSignature(CEncryptionSignature& signature) const override;
    int EncryptBuffer(const CEncryptBuffer& input, CEncryptBuffer& output) override;
    int DecryptBuffer(const CEncryptBuffer& input, CEncryptBuffer& output) override;
    void ResetChain() override;

    // One block with the key's first window; input and output may be the same.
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
