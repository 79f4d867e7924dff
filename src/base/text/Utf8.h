#pragma once

#include "base/strings/CSafeStringBuilder.h"
#include "platform/text/ZnChar.h"

// UTF-8 to and from UTF-16 and Latin-1. Without state, so any thread may call.
// Texts end at a NUL, or after the given count. The "Wide" forms put each UTF-8 byte
// into a character of its own, for writers that collect bytes in a wide text. Buffers
// are terminated, and what doesn't fit is left out, whole characters at a time.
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

constexpr bool IsHighSurrogate(ZnChar unit) { return unit >= 0xD800 && unit < 0xDC00; }
constexpr bool IsLowSurrogate(ZnChar unit) { return unit >= 0xDC00 && unit < 0xE000; }
constexpr char32_t CombineSurrogates(ZnChar high, ZnChar low)
{
    return (char32_t(high) - 0xD800) * 0x400 + (char32_t(low) - 0xDC00) + 0x10000;
}

// To UTF-8. A high surrogate without its partner becomes U+FFFD, a lone low one nothing.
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

// The one character at the cursor. After a surrogate pair the cursor stands on the low
// surrogate, else where it was: the caller moves on by one.
void AppendUtf8Char(const ZnChar** cursor, CSafeStringBuilderA& out);
void AppendUtf8Char(const ZnChar** cursor, CSafeStringBuilder& out);
void AppendLatin1CharAsUtf8(const char* cursor, CSafeStringBuilderA& out);
void AppendLatin1CharAsUtf8(const char* cursor, CSafeStringBuilder& out);

// From UTF-8, up to a NUL. Lenient: continuation bytes aren't checked, and a stray one
// is read as the first of two.
ConvertResult DecodeUtf8(const char* begin, const char* end, CSafeStringBuilder& out);
ConvertResult DecodeUtf8ToBuffer(const char* begin, const char* end, ZnChar* out, ZnChar* outEnd);
ConvertResult DecodeUtf8ToBuffer(const char* begin, const char* end, ZnChar* out, int capacity);
// The bytes are held one to a character.
ConvertResult DecodeUtf8Units(const ZnChar* begin, const ZnChar* end, CSafeStringBuilder& out);
// Typographic quotes, spaces and the ellipsis become their plain forms; other characters
// from ÿ on are skipped.
ConvertResult DecodeUtf8ToLatin1(const char* begin, const char* end, CSafeStringBuilderA& out);

// One character; the cursor moves behind what was consumed. The UTF-16 steps count one
// consumed character, the Latin-1 step its bytes.
ConvertResult DecodeUtf8Step(const char** cursor, const char* end, ZnChar out[4]);
ConvertResult DecodeUtf8StepUnits(const ZnChar** cursor, const ZnChar* end, ZnChar out[4]);
ConvertResult DecodeUtf8Latin1Step(const char** cursor, const char* end, char* out, int capacity);

// The start of a character that the end of a block cut off.
struct PendingUtf8
{
    char bytes[4] = {};
    int count = 0;
};

// Keeps a tail of up to four bytes; Full for a longer one.
ConvertResult StorePendingUtf8(PendingUtf8& pending, const char* begin, const char* end);
// Completes the character from the next block, whose cursor moves behind it.
ConvertResult ContinuePendingUtf8(PendingUtf8& pending, const char** cursor, const char* end, ZnChar out[4]);

} // namespace ZnTextEncoding
