#pragma once

#include "base/crypto/CEncryptBuffer.h"
#include "base/crypto/CEncryptFileBase.h"
#include "base/crypto/CEncryptionException.h"
#include "base/crypto/CEncryptionSignature.h"
#include "base/strings/QCString.h"

#include <cstdint>

// Base of the block ciphers: it holds the modes and enciphers buffers, streams and files. Misuse is thrown as a
// CEncryptionException; until a key is set, every operation throws NoKey.
//
// An enciphered stream begins with the key's check value, when that is switched on, followed by chunks of 384 bytes.
// With the length prefix on, the plain text of the chunks starts with the source's length in four bytes. Without the
// prefix, deciphering can't remove the padding of the last chunk.
class CEncryptionBase
{
public:
    enum ChainMode { ChainNone = 0, ChainCbc = 1, ChainCfb = 2 };
    // Selects the byte that pads the last chunk. FillCount pads with the number of padding bytes.
    enum FillMode { FillZero = 0, FillSpace = 1, FillCount = 2 };

    virtual ~CEncryptionBase() = default;

    int GetBlockLength() const { return m_blockLength; }
    int GetKeyLength() const { return m_keyLength; }
    int GetChainMode() const { return m_chainMode; }
    int GetFillMode() const { return m_fillMode; }
    void SetChainMode(int mode);
    void SetFillMode(int mode);
    // Sets whether enciphered streams begin with the key's check value. The default is on.
    void SetSignature(bool on) { m_signature = on; }
    // Sets whether texts and streams begin with their length. The default is off.
    void SetLengthPrefix(bool on) { m_lengthPrefix = on; }

    void XorBlock(std::uint8_t* a, const std::uint8_t* b) const;
    // Pads the buffer from the index used to its end, and returns the buffer's length.
    int Pad(CEncryptBuffer& buffer, int used) const;

    // Leaves the signature empty when check values are switched off.
    virtual void BuildSignature(CEncryptionSignature& signature) const = 0;
    // The input must be a whole number of blocks, and output must be at least as long. Chaining continues from call to
    // call until ResetChain.
    virtual int EncryptBuffer(const CEncryptBuffer& input, CEncryptBuffer& output) = 0;
    virtual int DecryptBuffer(const CEncryptBuffer& input, CEncryptBuffer& output) = 0;
    virtual void ResetChain() = 0;

    // Both return false when a read or write fails or the source is cut short; the destination is then incomplete.
    // EncryptStream starts at the beginning of the source. DecryptStream starts at the current position, and throws
    // WrongKey before it writes anything.
    [[nodiscard]] bool EncryptStream(CEncryptFileBase& source, CEncryptFileBase& destination);
    [[nodiscard]] bool DecryptStream(CEncryptFileBase& source, CEncryptFileBase& destination);
    // DecryptFile checks the key before it opens, and so empties, the destination.
    [[nodiscard]] bool EncryptFile(const QCString& source, const QCString& destination);
    [[nodiscard]] bool DecryptFile(const QCString& source, const QCString& destination);

    // These tell whether the next bytes are this key's check value. CheckStreamKey leaves the stream behind the value
    // and returns true when check values are off. The KeepPosition forms restore the position and return false when
    // check values are off.
    bool CheckStreamKey(CEncryptFileBase& stream) const;
    bool CheckStreamKeyKeepPosition(CEncryptFileBase& stream) const;
    bool CheckFileKey(const QCString& path) const;
    bool CheckFileKeyKeepPosition(const QCString& path) const;

protected:
    CEncryptionBase(int blockLength, int keyLength) : m_blockLength(blockLength), m_keyLength(keyLength) {}

    void RequireKey() const;
    static void RequireMode(int mode, CEncryptionException::Code code);

    bool m_hasKey = false;
    int m_blockLength;
    int m_keyLength;
    int m_chainMode = -1;
    int m_fillMode = -1;
    bool m_signature = true;
    bool m_lengthPrefix = false;
};

// These read and write a word with its most significant byte first.
std::uint32_t ReadWordBE(const std::uint8_t* bytes);
void WriteWordBE(std::uint32_t word, std::uint8_t* bytes);
