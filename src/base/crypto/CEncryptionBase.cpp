#include "base/crypto/CEncryptionBase.h"

#include "base/crypto/CFileEncrypt.h"

#include <QtEndian>

#include <cstring>
#include <limits>

namespace {

constexpr int ChunkLength = 384;
constexpr int PrefixLength = 4;

} // namespace

std::uint32_t ReadWordBE(const std::uint8_t* bytes)
{
    return qFromBigEndian<std::uint32_t>(bytes);
}

void WriteWordBE(std::uint32_t word, std::uint8_t* bytes)
{
    qToBigEndian(word, bytes);
}

void CEncryptionBase::RequireKey() const
{
    if (!m_hasKey)
        throw new CEncryptionException(CEncryptionException::NoKey);
}

void CEncryptionBase::RequireMode(int mode, CEncryptionException::Code code)
{
    if (mode < 0 || mode > 2)
        throw new CEncryptionException(code);
}

void CEncryptionBase::SetChainMode(int mode)
{
    RequireKey();
    RequireMode(mode, CEncryptionException::BadChainMode);
    m_chainMode = mode;
}

void CEncryptionBase::SetFillMode(int mode)
{
    RequireKey();
    RequireMode(mode, CEncryptionException::BadFillMode);
    m_fillMode = mode;
}

void CEncryptionBase::XorBlock(std::uint8_t* a, const std::uint8_t* b) const
{
    RequireKey();
    for (int i = 0; i < m_blockLength; ++i)
        a[i] ^= b[i];
}

int CEncryptionBase::Pad(CEncryptBuffer& buffer, int used) const
{
    const int length = buffer.GetLength();
    if (used < length && m_fillMode >= FillZero && m_fillMode <= FillCount) {
        const int fillers[] = {0, ' ', length - used};
        std::memset(buffer.GetData() + used, fillers[m_fillMode], static_cast<std::size_t>(length - used));
    }
    return length;
}

bool CEncryptionBase::EncryptStream(CEncryptFileBase& source, CEncryptFileBase& destination)
{
    RequireKey();
    const qint64 sourceLength = source.GetLength();
    if (!source.SeekToBegin() || (m_lengthPrefix && sourceLength > std::numeric_limits<std::uint32_t>::max()))
        return false;
    CTeaSignature signature;
    BuildSignature(signature);
    if (destination.Write(signature.GetData(), signature.GetLength()) != signature.GetLength())
        return false;

    ResetChain();
    CEncryptBufferFixed<ChunkLength> plain;
    CEncryptBufferFixed<ChunkLength> cipher;
    int filled = 0;
    if (m_lengthPrefix) {
        qToLittleEndian(static_cast<std::uint32_t>(sourceLength), plain.GetData());
        filled = PrefixLength;
    }
    for (;;) {
        const qint64 count = source.Read(plain.GetData() + filled, ChunkLength - filled);
        if (count < 0)
            return false;
        filled += static_cast<int>(count);
        if (filled == 0)
            return true;
        Pad(plain, filled);
        EncryptBuffer(plain, cipher);
        if (destination.Write(cipher.GetData(), ChunkLength) != ChunkLength)
            return false;
        filled = 0;
    }
}

bool CEncryptionBase::DecryptStream(CEncryptFileBase& source, CEncryptFileBase& destination)
{
    RequireKey();
    if (!CheckStreamKey(source))
        throw new CEncryptionException(CEncryptionException::WrongKey);

    ResetChain();
    CEncryptBufferFixed<ChunkLength> cipher;
    CEncryptBufferFixed<ChunkLength> plain;
    const qint64 start = destination.GetPosition();
    qint64 written = 0;
    qint64 expected = -1;
    while (const qint64 count = source.Read(cipher.GetData(), ChunkLength)) {
        if (count != ChunkLength)
            return false;
        DecryptBuffer(cipher, plain);
        int skipped = 0;
        if (m_lengthPrefix && expected < 0) {
            expected = qFromLittleEndian<std::uint32_t>(plain.GetData());
            skipped = PrefixLength;
        }
        const int length = ChunkLength - skipped;
        if (destination.Write(plain.GetData() + skipped, length) != length)
            return false;
        written += length;
    }
    if (!m_lengthPrefix)
        return true;
    return expected >= 0 && expected <= written && destination.SetLength(start + expected);
}

bool CEncryptionBase::EncryptFile(const QCString& source, const QCString& destination)
{
    RequireKey();
    CFileEncrypt input;
    CFileEncrypt output;
    return input.Open(source, QcFile::FlagRead) && output.Open(destination, QcFile::FlagCreate | QcFile::FlagWrite)
           && EncryptStream(input, output) && output.Close();
}

bool CEncryptionBase::DecryptFile(const QCString& source, const QCString& destination)
{
    RequireKey();
    CFileEncrypt input;
    CFileEncrypt output;
    if (!input.Open(source, QcFile::FlagRead))
        return false;
    if (m_signature && !CheckStreamKeyKeepPosition(input))
        throw new CEncryptionException(CEncryptionException::WrongKey);
    return output.Open(destination, QcFile::FlagCreate | QcFile::FlagWrite) && DecryptStream(input, output)
           && output.Close();
}

bool CEncryptionBase::CheckStreamKey(CEncryptFileBase& stream) const
{
    CTeaSignature expected;
    BuildSignature(expected);
    const int length = expected.GetLength();
    CTeaSignature found;
    return length == 0
           || (stream.Read(found.GetData(), length) == length
               && std::memcmp(found.GetData(), expected.GetData(), static_cast<std::size_t>(length)) == 0);
}

bool CEncryptionBase::CheckStreamKeyKeepPosition(CEncryptFileBase& stream) const
{
    RequireKey();
    if (!m_signature)
        return false;
    const qint64 position = stream.GetPosition();
    const bool isRight = CheckStreamKey(stream);
    return stream.Seek(position) && isRight;
}

bool CEncryptionBase::CheckFileKey(const QCString& path) const
{
    CFileEncrypt file;
    return file.Open(path, QcFile::FlagRead) && CheckStreamKey(file);
}

bool CEncryptionBase::CheckFileKeyKeepPosition(const QCString& path) const
{
    CFileEncrypt file;
    return file.Open(path, QcFile::FlagRead) && CheckStreamKeyKeepPosition(file);
}
