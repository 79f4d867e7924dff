#include "base/crypto/WordScrambling.h"

#include <QRandomGenerator>
#include <QtEndian>

#include <cstdint>
#include <cstring>

namespace {

// These values must never change, because users' stored records were written with them.
// clang-format off
constexpr std::uint32_t Table[8] = {
    0x08683BA1, 0x49DDC2F8, 0xDE79A620, 0xF189DBA4,
    0xEE592529, 0xEBF41E5B, 0x46E107F2, 0x30D74E8D};
constexpr int Rotations[32] = {
    9, 31, 21, 28, 18, 15, 21, 10, 7, 28, 20, 20, 4, 15, 11, 25,
    7, 18, 26, 21, 19, 28, 29, 10, 28, 27, 28, 2, 21, 31, 2, 24};
// clang-format on

constexpr int WordLength = 4;
constexpr char Marker[WordLength] = {1, 0, 0, 0};

// A sealed text begins with its seed and its length as hexadecimal digits; the words follow.
constexpr int SeedDigits = 8;
constexpr int LengthDigits = 4;
constexpr int HeaderLength = SeedDigits + LengthDigits;

std::uint32_t RotateLeft(std::uint32_t word, int count)
{
    return word << count | word >> (32 - count);
}

std::uint32_t ReadWord(const char* bytes)
{
    return qFromLittleEndian<std::uint32_t>(bytes);
}

int CountWords(int length)
{
    return (length + WordLength - 1) / WordLength;
}

} // namespace

bool UnscrambleWords(const char* stored, int count, const char* marker, int markerLength, char* output)
{
    if (marker) {
        if (count < markerLength || std::memcmp(stored, marker, static_cast<std::size_t>(markerLength)) != 0)
            return false;
        stored += markerLength;
        count -= markerLength;
    }
    for (int i = 0; i < count / WordLength; ++i) {
        const std::uint32_t word = ReadWord(stored + i * WordLength) ^ Table[i % 8];
        qToLittleEndian(RotateLeft(word, 32 - Rotations[i % 32]), output + i * WordLength);
    }
    return true;
}

bool UnscrambleWordsPlain(const char* stored, int count, char* output)
{
    return UnscrambleWords(stored, count, nullptr, 0, output);
}

bool UnscrambleWordsMarked(const char* stored, int count, char* output)
{
    return UnscrambleWords(stored, count, Marker, WordLength, output);
}

bool UnscrambleToString(const char* stored, int count, const char* marker, int markerLength,
    CSafeStringRoot<char>& output)
{
    char* begin = output.GetBuffer();
    char* end = begin + output.GetMaxSize();
    output.EnsureSize(&begin, &end, count);
    return end - begin >= count && UnscrambleWords(stored, count, marker, markerLength, begin);
}

bool UnscrambleToStringPlain(const char* stored, int count, CSafeStringRoot<char>& output)
{
    return UnscrambleToString(stored, count, nullptr, 0, output);
}

bool UnscrambleToStringMarked(const char* stored, int count, CSafeStringRoot<char>& output)
{
    return UnscrambleToString(stored, count, Marker, WordLength, output);
}

QCString UnscrambleToQCString(const char* stored, int count, const char* marker, int markerLength)
{
    QByteArray text(std::max(count, 0), 0);
    if (!UnscrambleWords(stored, count, marker, markerLength, text.data()))
        return {};
    return QCString(text.constData());
}

QCString UnscrambleToQCStringPlain(const char* stored, int count)
{
    return UnscrambleToQCString(stored, count, nullptr, 0);
}

QCString UnscrambleToQCStringMarked(const char* stored, int count)
{
    return UnscrambleToQCString(stored, count, Marker, WordLength);
}

void UnsealText(const char* stored, int count, CSafeStringRoot<char>& output)
{
    const QByteArray text = UnsealTextToQCString(stored, count).toLatin1();
    CSafeStringBasePtr<char>(output).AppendString(text.constData(), text.size());
}

QCString UnsealTextToQCString(const char* stored, int count)
{
    if (count <= HeaderLength)
        return {};
    QByteArray sealed(count, 0);
    UnscrambleWordsPlain(stored, count, sealed.data());
    std::uint32_t previous = sealed.left(SeedDigits).toUInt(nullptr, 16);
    const int length = sealed.mid(SeedDigits, LengthDigits).toInt(nullptr, 16);
    if (count < HeaderLength + CountWords(length) * WordLength)
        return {};

    QByteArray text(CountWords(length) * WordLength, 0);
    for (int i = 0; i < text.size(); i += WordLength) {
        const std::uint32_t word = ReadWord(sealed.constData() + HeaderLength + i);
        qToLittleEndian(word ^ previous, text.data() + i);
        previous = word;
    }
    text.truncate(length);
    return QCString(text.constData());
}

void CScrambledBlob::ScrambleBytes(const char* bytes, int count, const char* marker, int markerLength)
{
    const int words = count / WordLength + 1;
    QByteArray text(bytes, count);
    text.append(words * WordLength - count, 0);
    QByteArray scrambled(marker, markerLength);
    scrambled.resize(markerLength + text.size());
    for (int i = 0; i < words; ++i) {
        const std::uint32_t word = ReadWord(text.constData() + i * WordLength);
        qToLittleEndian(RotateLeft(word, Rotations[i % 32]) ^ Table[i % 8],
            scrambled.data() + markerLength + i * WordLength);
    }
    m_bytes = scrambled;
}

void CScrambledBlob::ScrambleBytesMarked(const char* bytes, int count)
{
    ScrambleBytes(bytes, count, Marker, WordLength);
}

void CScrambledBlob::ScrambleText(const QString& text, const char* marker, int markerLength)
{
    const QByteArray bytes = text.toLatin1();
    ScrambleBytes(bytes.constData(), bytes.size(), marker, markerLength);
}

void CScrambledBlob::ScrambleTextMarked(const QString& text)
{
    ScrambleText(text, Marker, WordLength);
}

bool CScrambledBlob::SealText(const QString& text)
{
    m_bytes.clear();
    if (text.size() > 0xFFFF)
        return false;
    if (text.isEmpty()) {
        ScrambleTextPlain(text);
        return true;
    }

    QByteArray bytes = text.toLatin1();
    bytes.append(CountWords(text.size()) * WordLength - text.size(), 0);
    std::uint32_t previous = QRandomGenerator::system()->generate();
    QByteArray sealed = QByteArray::number(previous, 16).rightJustified(SeedDigits, '0')
                        + QByteArray::number(text.size(), 16).rightJustified(LengthDigits, '0');
    sealed.resize(HeaderLength + bytes.size() + 1);
    for (int i = 0; i < bytes.size(); i += WordLength) {
        previous ^= ReadWord(bytes.constData() + i);
        qToLittleEndian(previous, sealed.data() + HeaderLength + i);
    }
    sealed[sealed.size() - 1] = 0;
    ScrambleBytesPlain(sealed.constData(), sealed.size());
    return true;
}
