#pragma once

#include "base/strings/CSafeStringBuilder.h"
#include "base/strings/QCString.h"

#include <array>
#include <cstdint>

// The separators in the compact and decimal texts of a CGuid: group stands between groups of digits (NUL for no
// groups), value between the two halves.
struct CGuidSeparators
{
    ZnChar group;
    ZnChar value;
};

// A 16-byte identifier. Every row that the planner stores or sends has one. The bytes are kept in storage order: a
// 32-bit and two 16-bit numbers, little-endian, followed by eight single bytes.
class CGuid
{
public:
    // Plain is the form in the local database; Grouped adds dots between groups of digits.
    static constexpr CGuidSeparators Plain{0, u'-'};
    static constexpr CGuidSeparators Grouped{u'.', u'-'};

    CGuid() = default;
    CGuid(std::uint32_t w0, std::uint32_t w1, std::uint32_t w2, std::uint32_t w3) { SetParts(w0, w1, w2, w3); }

    // Makes this a new random id. It can't fail, and returns 0 for success.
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

    // Returns the usual form with groups of 8, 4, 4, 4 and 12 upper-case hexadecimal digits.
    QCString ToString() const;
    // Returns groups of 8, 4, 4 and 16 upper-case hexadecimal digits with separator between them.
    QCString ToHexSeparated(ZnChar separator) const;
    void AppendHexTo(CSafeStringBuilder& out) const { out.AppendQCString(ToHexSeparated('-')); }
    void AppendHexToA(CSafeStringBuilderA& out) const { out.Append(ToHexSeparated('-').toLatin1().constData()); }
    // Returns the bytes in storage order as two lower-case digits each. The web service uses this form.
    QCString ToHexBytes() const;
    QCString ToHexHalf(int index) const;
    // Returns each half as a number of 16 hexadecimal digits. Stored and sent ids never have this form.
    QCString ToHex128(ZnChar separator = 0) const;
    // Returns each half as a base-35 number of 13 digits. The local database uses this form.
    QCString ToCompactString(CGuidSeparators separators = Plain) const;
    QCString ToCompactHalf(int index, CGuidSeparators separators = Plain) const;
    QCString ToCompactHalf0() const { return ToCompactHalf(0); }
    QCString ToCompactHalf1() const { return ToCompactHalf(1); }
    QCString ToDecimalString(CGuidSeparators separators) const;
    static QCString ToDecimal64(std::uint64_t value, CGuidSeparators separators);
    QCString ToDecimal64At(int index, CGuidSeparators separators) const
    {
        return ToDecimal64(GetHalf(index), separators);
    }

    // Reads a compact text; a text without letters is read as two decimal numbers instead. Characters that are no
    // digits are skipped, and an empty text gives the null id. Returns false only for a null pointer.
    bool FromCompactString(const ZnChar* text, CGuidSeparators separators = Plain);
    static bool ParseCompact(const ZnChar** cursor, CGuid* out, CGuidSeparators separators);
    static bool ParseCompactA(const char** cursor, CGuid* out, CGuidSeparators separators);
    // Reads the form of ToHex128 without a separator. Returns false at the first character that is no digit; the id
    // then holds what was read so far.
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
