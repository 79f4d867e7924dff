#pragma once

#include "base/crypto/CEncryptBuffer.h"
#include "base/crypto/CEncryptFileBase.h"
#include "base/crypto/CEncryptionException.h"
#include "base/crypto/CEncryptionSignature.h"
#include "base/strings/QCString.h"

#include <cstdint>

// What all block ciphers share: modes, buffers, streams and files. Failures of use are
// thrown as CEncryptionException; until a key is set every operation throws NoKey.
//
// An enciphered stream holds the key's check value, when that is switched on, and then
// chunks of 384 enciphered bytes. Their text is the source, behind its length in four
// bytes when the length prefix is on; without that the filling of the last chunk stays.
class CEncryptionBase
{
public:
    enum ChainMode { ChainNone = 0, ChainCbc = 1, ChainCfb = 2 };
    // What fills a last chunk that isn't full. FillCount: the number of filled bytes.
    enum FillMode { FillZero = 0, FillSpace = 1, FillCount = 2 };

    virtual ~CEncryptionBase() = default;

    int GetBlockLength() const { return m_blockLength; }
    int GetKeyLength() const { return m_keyLength; }
    int GetChainMode() const { return m_chainMode; }
    int GetFillMode() const { return m_fillMode; }
    void SetChainMode(int mode);
    void SetFillMode(int mode);
    // Whether enciphered streams begin with the key's check value; on at first.
    void SetSignature(bool on) { m_signature = on; }
    // Whether texts and streams begin with their length; off at first.
    void SetLengthPrefix(bool on) { m_lengthPrefix = on; }

    void XorBlock(std::uint8_t* a, const std::uint8_t* b) const;
    // Fills the buffer from used to its end; returns its length.
    int Pad(CEncryptBuffer& buffer, int used) const;

    // Leaves the signature empty when check values are switched off.
    virtual void BuildSignature(CEncryptionSignature& signature) const = 0;
    // A whole number of blocks; output needs as much room as input. Chaining goes on from
    // call to call until ResetChain.
    virtual int EncryptBuffer(const CEncryptBuffer& input, CEncryptBuffer& output) = 0;
    virtual int DecryptBuffer(const CEncryptBuffer& input, CEncryptBuffer& output) = 0;
    virtual void ResetChain() = 0;

    // False for a failed read or write and for a source that is cut short; the destination
    // is then incomplete. Enciphering starts at the source's beginning, deciphering where
    // it stands, and throws WrongKey before it writes anything.
    bool EncryptStream(CEncryptFileBase& source, CEncryptFileBase& destination);
    bool DecryptStream(CEncryptFileBase& source, CEncryptFileBase& destination);
    // The destination is opened, and emptied, only after the key was found right.
    bool EncryptFile(const QCString& source, const QCString& destination);
    bool DecryptFile(const QCString& source, const QCString& destination);

    // Whether the stream goes on with this key's check value. The first takes switched-off
    // values as right and leaves the stream behind the value; the second takes them as
    // wrong and leaves the stream where it was.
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

// Most significant byte first.
std::uint32_t ReadWordBE(const std::uint8_t* bytes);
void WriteWordBE(std::uint32_t word, std::uint8_t* bytes);
