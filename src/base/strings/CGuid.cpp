#include "base/strings/CGuid.h"

#include "base/strings/Digits.h"

#include <QStringList>
#include <QUuid>
#include <QtEndian>

#include <algorithm>
#include <cstring>

namespace {

// The 35 digits leave out the letter O, which is read as a zero.
constexpr char compactDigits[] = "0123456789ABCDEFGHIJKLMNPQRSTUVWXYZ";
constexpr int compactLength = 13;

int CompactDigit(ZnChar character)
{
    const QChar upper = QChar(character).toUpper();
    if (upper == 'O')
        return 0;
    const char latin = upper.toLatin1();
    const char* found = latin ? std::strchr(compactDigits, latin) : nullptr;
    return found ? static_cast<int>(found - compactDigits) : -1;
}

QString HexOf(const std::uint8_t* bytes, int count)
{
    return QString::fromLatin1(QByteArray::fromRawData(reinterpret_cast<const char*>(bytes), count).toHex());
}

QString HexOf(std::uint64_t number, int width)
{
    return QString::number(number, 16).rightJustified(width, '0');
}

// Collects one half in both radixes, because only the end of the text shows whether it had any letters.
struct HalfReader
{
    std::uint64_t compact = 0;
    std::uint64_t decimal = 0;
};

template<class Char> bool ReadCompact(const Char** cursor, CGuid* out, CGuidSeparators separators)
{
    if (!*cursor)
        return false;
    HalfReader halves[2];
    int half = 0;
    bool letterSeen = false;
    for (; **cursor; ++*cursor) {
        const auto character = static_cast<ZnChar>(static_cast<std::make_unsigned_t<Char>>(**cursor));
        if (character == separators.value) {
            if (half == 1)
                break;
            half = 1;
            continue;
        }
        const int digit = CompactDigit(character);
        if (digit < 0)
            continue;
        halves[half].compact = halves[half].compact * 35 + static_cast<unsigned>(digit);
        letterSeen |= digit > 9;
        if (!letterSeen)
            halves[half].decimal = halves[half].decimal * 10 + static_cast<unsigned>(digit);
    }
    for (int i = 0; i < 2; ++i)
        out->SetHalf(i, letterSeen ? halves[i].compact : halves[i].decimal);
    return true;
}

} // namespace

int CGuid::Create()
{
    const QUuid uuid = QUuid::createUuid();
    qToLittleEndian(uuid.data1, m_bytes.data());
    qToLittleEndian(uuid.data2, m_bytes.data() + 4);
    qToLittleEndian(uuid.data3, m_bytes.data() + 6);
    std::copy(std::begin(uuid.data4), std::end(uuid.data4), m_bytes.begin() + 8);
    return 0;
}

void CGuid::SetParts(std::uint32_t w0, std::uint32_t w1, std::uint32_t w2, std::uint32_t w3)
{
    const std::uint32_t words[] = {w0, w1, w2, w3};
    for (int i = 0; i < 4; ++i)
        qToLittleEndian(words[i], m_bytes.data() + 4 * i);
}

std::uint32_t CGuid::GetPart(int index) const
{
    return qFromLittleEndian<std::uint32_t>(m_bytes.data() + 4 * index);
}

std::uint64_t CGuid::GetHalf(int index) const
{
    return qFromLittleEndian<std::uint64_t>(m_bytes.data() + 8 * index);
}

void CGuid::SetHalf(int index, std::uint64_t value)
{
    qToLittleEndian(value, m_bytes.data() + 8 * index);
}

QCString CGuid::ToString() const
{
    // ToHexSeparated ends in 16 digits, which are split after the first four.
    return QString(ToHexSeparated('-')).insert(23, '-');
}

QCString CGuid::ToHexSeparated(ZnChar separator) const
{
    const QString gap = separator ? QString(QChar(separator)) : QString();
    const QString text = HexOf(GetPart(0), 8) + gap + HexOf(qFromLittleEndian<std::uint16_t>(m_bytes.data() + 4), 4)
                         + gap + HexOf(qFromLittleEndian<std::uint16_t>(m_bytes.data() + 6), 4) + gap
                         + HexOf(m_bytes.data() + 8, 8);
    return text.toUpper();
}

QCString CGuid::ToHexBytes() const
{
    return HexOf(m_bytes.data(), 16);
}

QCString CGuid::ToHexHalf(int index) const
{
    return HexOf(m_bytes.data() + 8 * index, 8);
}

QCString CGuid::ToHex128(ZnChar separator) const
{
    return HexOf(GetHalf(0), 16) + (separator ? QString(QChar(separator)) : QString()) + HexOf(GetHalf(1), 16);
}

QCString CGuid::ToCompactString(CGuidSeparators separators) const
{
    return ToCompactHalf(0, separators) + QChar(separators.value) + ToCompactHalf(1, separators);
}

QCString CGuid::ToCompactHalf(int index, CGuidSeparators separators) const
{
    std::uint64_t value = GetHalf(index);
    QString reversed;
    for (int i = 0; i < compactLength; ++i, value /= 35) {
        if (separators.group && (i == 1 || i == 5 || i == 9))
            reversed += QChar(separators.group);
        reversed += QLatin1Char(compactDigits[value % 35]);
    }
    std::reverse(reversed.begin(), reversed.end());
    return reversed;
}

QCString CGuid::ToDecimalString(CGuidSeparators separators) const
{
    if (separators.group) {
        QStringList words;
        for (int i = 0; i < 4; ++i)
            words += QString::number(GetPart(i));
        return words.join(QChar(separators.group));
    }
    const QString gap = separators.value ? QString(QChar(separators.value)) : QString();
    return QString::number(GetHalf(0)) + gap + QString::number(GetHalf(1));
}

QCString CGuid::ToDecimal64(std::uint64_t value, CGuidSeparators separators)
{
    if (!separators.group)
        return QString::number(value);
    QStringList words;
    for (int i = 0; i < 4; ++i)
        words += QString::number(static_cast<std::uint16_t>(value >> (16 * i)));
    return words.join(QChar(separators.group));
}

bool CGuid::FromCompactString(const ZnChar* text, CGuidSeparators separators)
{
    return ParseCompact(&text, this, separators);
}

bool CGuid::ParseCompact(const ZnChar** cursor, CGuid* out, CGuidSeparators separators)
{
    return ReadCompact(cursor, out, separators);
}

bool CGuid::ParseCompactA(const char** cursor, CGuid* out, CGuidSeparators separators)
{
    return ReadCompact(cursor, out, separators);
}

bool CGuid::FromHex128(const ZnChar* text)
{
    if (!text || !*text) {
        SetNull();
        return true;
    }
    for (int read = 0; read < 32 && text[read]; ++read) {
        const int half = read / 16;
        const int value = HexDigitValue(text[read]);
        if (read % 16 == 0)
            SetHalf(half, 0);
        if (value < 0)
            return false;
        SetHalf(half, GetHalf(half) * 16 + static_cast<unsigned>(value));
    }
    return true;
}

bool CGuid::ExpectSeparator(const ZnChar** cursor, CGuidSeparators separators)
{
    while (**cursor == ' ')
        ++*cursor;
    if (**cursor != separators.value)
        return false;
    ++*cursor;
    return true;
}
