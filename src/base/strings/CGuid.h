#pragma once

#include "base/strings/CSafeStringBuilder.h"
#include "base/strings/QCString.h"

#include <array>
#include <cstdint>

// Separators of the compact and decimal texts; a NUL group separator groups nothing.
struct CGuidSeparators
{
    ZnChar group;
    ZnChar value;
};

// A 16-byte identifier in storage order: 32-, 16- and 16-bit parts little-endian, then
// eight bytes. Every row that the planner stores or sends carries one.
class CGuid
{
public:
    // The local store's texts, and those of the agenda.
    static constexpr CGuidSeparators Plain{0, u'-'};
    static constexpr CGuidSeparators Grouped{u'.', u'-'};

    CGuid() = default;
    CGuid(std::uint32_t w0, std::uint32_t w1, std::uint32_t w2, std::uint32_t w3) { SetParts(w0, w1, w2, w3); }

    // Fills in a new random id; 0 for success.
    int Create();
    static CGuid New()
    {
        CGuid guid;
        guid.Create();
        return guid;
    }
    void SetParts(std::uint32_t w0, std::uint32_t w1, std::uint32_t w2, std::uint32_t w3);
    void SetNull() { m_bytes = {}; }
    bool IsNull() const { return *this == CGuid(); }

    std::uint32_t GetPart(int index) const;
    std::uint64_t GetHalf(int index) const;
    void SetHalf(int index, std::uint64_t value);
    const std::array<std::uint8_t, 16>& GetBytes() const { return m_bytes; }
    void SetBytes(const std::array<std::uint8_t, 16>& bytes) { m_bytes = bytes; }

    // 8-4-4-4-12 upper-case hexadecimal digits.
    QCString ToString() const;
    // 8, 4, 4 and 16 upper-case digits with separator between them.
    QCString ToHexSeparated(ZnChar separator) const;
    void AppendHexTo(CSafeStringBuilder& out) const { out.AppendQCString(ToHexSeparated('-')); }
    void AppendHexToA(CSafeStringBuilderA& out) const { out.Append(ToHexSeparated('-').toLatin1().constData()); }
    // The bytes in storage order, two lower-case digits each: the form on the wire.
    QCString ToHexBytes() const;
    QCString ToHexHalf(int index) const;
    // Each half as one number of 16 digits. Never used for stored or sent ids.
    QCString ToHex128(ZnChar separator = 0) const;
    // Two base-35 numbers of 13 digits: the form in the local store.
    QCString ToCompactString(CGuidSeparators separators = Plain) const;
    QCString ToCompactHalf(int index, CGuidSeparators separators = Plain) const;
    QCString ToCompactHalf0() const { return ToCompactHalf(0); }
    QCString ToCompactHalf1() const { return ToCompactHalf(1); }
    QCString ToDecimalString(CGuidSeparators separators) const;
    static QCString ToDecimal64(std::uint64_t value, CGuidSeparators separators);
    QCString ToDecimal64At(int index, CGuidSeparators separators) const { return ToDecimal64(GetHalf(index), separators); }

    // Reads a compact text. Digits alone are read as decimal numbers, foreign characters
    // are passed over; only a null text gives false. An empty text is the null id.
    bool FromCompactString(const ZnChar* text, CGuidSeparators separators = Plain);
    static bool ParseCompact(const ZnChar** cursor, CGuid* out, CGuidSeparators separators);
    static bool ParseCompactA(const char** cursor, CGuid* out, CGuidSeparators separators);
    // False at the first character that is no digit; the id then holds what was read.
    bool FromHex128(const ZnChar* text);

    // Skips spaces, then takes the value separator when it is there.
    static bool ExpectSeparator(const ZnChar** cursor, CGuidSeparators separators);

    friend bool operator==(const CGuid& a, const CGuid& b) { return a.m_bytes == b.m_bytes; }
    friend bool operator!=(const CGuid& a, const CGuid& b) { return !(a == b); }
    friend bool operator<(const CGuid& a, const CGuid& b) { return a.m_bytes < b.m_bytes; }

private:
    std::array<std::uint8_t, 16> m_bytes{};
};

inline uint qHash(const CGuid& guid, uint seed = 0)
{
    return ::qHash(guid.GetHalf(0) ^ guid.GetHalf(1), seed);
}

Q_DECLARE_METATYPE(CGuid)
