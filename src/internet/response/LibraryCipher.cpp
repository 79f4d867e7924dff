#include "internet/response/LibraryCipher.h"

#include "base/crypto/CTEA.h"
#include "platform/deployment/DeploymentSettings.h"

#include <algorithm>
#include <memory>

namespace {

// Bytes in memory that a cipher reads or writes.
class ByteStream : public CEncryptFileBase
{
public:
    explicit ByteStream(QByteArray& bytes) : m_bytes(bytes) {}

    bool SeekToBegin() override { return Seek(0); }
    qint64 GetPosition() const override { return m_position; }
    bool Seek(qint64 position) override
    {
        m_position = static_cast<int>(position);
        return true;
    }
    qint64 Write(const void* bytes, int count) override
    {
        m_bytes.replace(m_position, count, static_cast<const char*>(bytes), count);
        m_position += count;
        return count;
    }
    qint64 Read(void* bytes, int count) override
    {
        const int length = std::min(count, m_bytes.size() - m_position);
        std::copy_n(m_bytes.constData() + m_position, length, static_cast<char*>(bytes));
        m_position += length;
        return length;
    }
    qint64 GetLength() const override { return m_bytes.size(); }
    bool SetLength(qint64 length) override
    {
        m_bytes.resize(static_cast<int>(length));
        return true;
    }

private:
    QByteArray& m_bytes;
    int m_position = 0;
};

template<class Operation> bool RunWithCipher(Operation decipher)
{
    const QByteArray key = LibraryCipher::AssembleLibraryKey();
    constexpr std::uint8_t startVector[8] = {};
    CTEA cipher;
    cipher.SetRollingKey(true);
    try {
        cipher.SetKeyBytes(key.constData(), key.size(), startVector, CEncryptionBase::ChainNone,
            CEncryptionBase::FillZero);
        return decipher(cipher);
    } catch (const ZentaException::CException* failure) {
        delete failure;
        return false;
    }
}

} // namespace

QByteArray LibraryCipher::AssembleLibraryKey()
{
    return DeploymentSettings::Read().GetValue(QStringLiteral("key.library")).toLatin1();
}

bool LibraryCipher::DecipherFile(const QString& source, const QString& target)
{
    return RunWithCipher([&](CTEA& cipher) { return cipher.DecryptFile(source, target); });
}

bool LibraryCipher::DecipherBytes(const QByteArray& source, QByteArray& target)
{
    QByteArray input = source;
    QByteArray output;
    ByteStream from(input);
    ByteStream to(output);
    if (!RunWithCipher([&](CTEA& cipher) { return cipher.DecryptStream(from, to); }))
        return false;
    target = output;
    return true;
}
