#include "base/crypto/CStringEncryptor.h"

#include <QtEndian>

#include <algorithm>
#include <cstring>

namespace {

constexpr int PrefixLength = 4;

} // namespace

void CStringEncryptor::SetKey(const char* scrambledKey, int length)
{
    // Without chaining the start vector has no effect.
    constexpr std::uint8_t startVector[8] = {};
    m_cipher.SetRollingKey(true);
    m_cipher.SetSignature(false);
    m_cipher.SetKey(scrambledKey, length, startVector, CEncryptionBase::ChainNone, CEncryptionBase::FillZero);
    m_cipher.SetLengthPrefix(true);
}

int CStringEncryptor::EncryptQCString(const QString& text, int count)
{
    const QByteArray bytes = text.toLatin1();
    count = count < 0 ? bytes.size() : count;
    // The count may include the terminator, but nothing beyond the terminator may be read.
    return EncryptBytes(bytes.constData(), std::min(count, bytes.size() + 1), count);
}

int CStringEncryptor::EncryptAnsiText(const char* text, int count)
{
    return EncryptBytes(text, count < 0 ? TextLength(text) : count);
}

int CStringEncryptor::EncryptBytes(const char* bytes, int available, int count)
{
    const int size = ((count + PrefixLength - 1) / m_cipher.GetBlockLength() + 1) * m_cipher.GetBlockLength();
    m_input.Grow(size);
    m_output.Grow(size);
    std::memset(m_input.GetData(), ' ', static_cast<std::size_t>(m_input.GetLength()));
    qToLittleEndian(count, m_input.GetData());
    std::copy_n(bytes, available, m_input.GetData() + PrefixLength);
    return m_cipher.EncryptBuffer(m_input, m_output);
}

QByteArray CStringEncryptor::GetOutputBytes() const
{
    return {reinterpret_cast<const char*>(m_output.GetData()), m_output.GetLength()};
}

QByteArray CStringEncryptor::Decrypt(const char* bytes, int count)
{
    QByteArray cipher(bytes, count);
    CEncryptBuffer buffer(reinterpret_cast<std::uint8_t*>(cipher.data()), count);
    m_cipher.DecryptBuffer(buffer, buffer);
    const int length = qFromLittleEndian<int>(cipher.constData());
    return cipher.mid(PrefixLength, std::max(length, 0));
}

void CStringEncryptor::DecryptToQString(const char* bytes, int count, QString& text)
{
    text = QString::fromLatin1(Decrypt(bytes, count));
}

int CStringEncryptor::DecryptToBuffer(const char* bytes, int count, char* destination, int size)
{
    const QByteArray text = Decrypt(bytes, count).left(std::max(size, 0));
    std::copy(text.begin(), text.end(), destination);
    return text.isEmpty() ? -1 : text.size();
}
