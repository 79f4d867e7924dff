#pragma once

#include "base/strings/CSafeStringBuilder.h"
#include "platform/text/ZnChar.h"

// Converts UTF-8 to and from UTF-16 and Latin-1. Any thread may call these functions. Texts end at a NUL or after the
// given count. The Wide forms store each UTF-8 byte in a wide character of its own, for writers that collect bytes in a
// wide text. The Write functions terminate their buffer and leave out the characters that don't fit whole.
namespace ZnTextEncoding {

struct ConvertResult
{
    enum Status {
        Done = 0,
        Incomplete = 1,       // the input ends inside a character, which stays unread
        NotRepresentable = 2, // the target lacks the character, which was skipped
        Full = 3              // the target has no room for the next character
    };

    int consumed = 0;
    int produced = 0;
    Status status = Done;
};

constexpr bool IsHighSurrogate(ZnChar unit)
{
    return unit >= 0xD800 && unit < 0xDC00;
}
constexpr bool IsLowSurrogate(ZnChar unit)
{
    return unit >= 0xDC00 && unit < 0xE000;
}
constexpr char32_t CombineSurrogates(ZnChar high, ZnChar low)
{
    return (char32_t(high) - 0xD800) * 0x400 + (char32_t(low) - 0xDC00) + 0x10000;
}

// These encode to UTF-8. A high surrogate without its partner becomes U+FFFD, and a lone low surrogate is dropped.
void AppendUtf8(const ZnChar* text, CSafeStringBuilderA& out);
void AppendUtf8(const ZnChar* text, int count, CSafeStringBuilderA& out);
void AppendUtf8Wide(const ZnChar* text, CSafeStringBuilder& out);
void AppendUtf8Wide(const ZnChar* text, int count, CSafeStringBuilder& out);
void WriteUtf8(const ZnChar* text, char* buffer, int size);
void WriteUtf8Wide(const ZnChar* text, ZnChar* buffer, int size);

void AppendLatin1AsUtf8(const char* text, CSafeStringBuilderA& out);
void AppendLatin1AsUtf8(const char* text, CSafeStringBuilder& out);
void WriteLatin1AsUtf8(const char* text, char* buffer, int size);
void WriteLatin1AsUtf8Wide(const char* text, ZnChar* buffer, int size);

// These encode only the character at the cursor. For a surrogate pair the cursor moves to the low surrogate, so the
// caller always advances by one afterwards.
void AppendUtf8Char(const ZnChar** cursor, CSafeStringBuilderA& out);
void AppendUtf8Char(const ZnChar** cursor, CSafeStringBuilder& out);
void AppendLatin1CharAsUtf8(const char* cursor, CSafeStringBuilderA& out);
void AppendLatin1CharAsUtf8(const char* cursor, CSafeStringBuilder& out);

// These decode UTF-8 up to end or a NUL. They are lenient: continuation bytes aren't checked, and a stray one is read
// as the first byte of two.
ConvertResult DecodeUtf8(const char* begin, const char* end, CSafeStringBuilder& out);
ConvertResult DecodeUtf8ToBuffer(const char* begin, const char* end, ZnChar* out, ZnChar* outEnd);
ConvertResult DecodeUtf8ToBuffer(const char* begin, const char* end, ZnChar* out, int capacity);
// Decodes a wide text in which each character holds one UTF-8 byte.
ConvertResult DecodeUtf8Units(const ZnChar* begin, const ZnChar* end, CSafeStringBuilder& out);
// Typographic quotes, spaces and the ellipsis become their plain forms; other characters
// from ÿ on are skipped.
ConvertResult DecodeUtf8ToLatin1(const char* begin, const char* end, CSafeStringBuilderA& out);

// These decode one character and move the cursor behind it. The UTF-16 forms report 1 as consumed; the Latin-1 form
// reports the number of bytes.
ConvertResult DecodeUtf8Step(const char** cursor, const char* end, ZnChar out[4]);
ConvertResult DecodeUtf8StepUnits(const ZnChar** cursor, const ZnChar* end, ZnChar out[4]);
ConvertResult DecodeUtf8Latin1Step(const char** cursor, const char* end, char* out, int capacity);

// Holds the first bytes of a character that was cut off by the end of a block.
struct PendingUtf8
{
    char bytes[4] = {};
    int count = 0;
};

// Stores the cut-off bytes at the end of a block. The status is Full when there are more than four.
ConvertResult StorePendingUtf8(PendingUtf8& pending, const char* begin, const char* end);
// Completes the pending character with the first bytes of the next block, and moves the cursor behind those.
ConvertResult ContinuePendingUtf8(PendingUtf8& pending, const char** cursor, const char* end, ZnChar out[4]);

} // namespace ZnTextEncoding
