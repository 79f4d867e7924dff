#include "base/text/Utf8.h"

#include "base/strings/SafeString.h"

#include <QChar>

#include <algorithm>
#include <iterator>

namespace ZnTextEncoding {

namespace {

constexpr int wholeText = -1;

struct Utf8Bytes
{
    char bytes[4];
    int count = 0;
};

Utf8Bytes Encode(char32_t character)
{
    const auto tail = [character](int shift) { return static_cast<char>(0x80 | ((character >> shift) & 0x3F)); };
    if (character < 0x80)
        return {{static_cast<char>(character)}, 1};
    if (character < 0x800)
        return {{static_cast<char>(0xC0 | (character >> 6)), tail(0)}, 2};
    if (character < 0x10000)
        return {{static_cast<char>(0xE0 | (character >> 12)), tail(6), tail(0)}, 3};
    return {{static_cast<char>(0xF0 | (character >> 18)), tail(12), tail(6), tail(0)}, 4};
}

// Both leave the cursor on the last unit of the character.
Utf8Bytes EncodeAt(const ZnChar*& cursor, const ZnChar* end)
{
    if (IsLowSurrogate(*cursor))
        return {};
    if (!IsHighSurrogate(*cursor))
        return Encode(*cursor);
    if (cursor + 1 == end || !IsLowSurrogate(cursor[1]))
        return Encode(QChar::ReplacementCharacter);
    ++cursor;
    return Encode(CombineSurrogates(cursor[-1], cursor[0]));
}

Utf8Bytes EncodeAt(const char*& cursor, const char*)
{
    return Encode(static_cast<unsigned char>(*cursor));
}

template<class T> class BuilderSink
{
public:
    explicit BuilderSink(CSafeStringBuilderBase<T>& out) : m_out(out) {}
    bool Take(const Utf8Bytes& character)
    {
        for (int i = 0; i < character.count; ++i)
            m_out.AppendChar(static_cast<unsigned char>(character.bytes[i]));
        return true;
    }

private:
    CSafeStringBuilderBase<T>& m_out;
};

template<class T> class BufferSink
{
public:
    BufferSink(T* buffer, int size) : m_next(buffer), m_room(size - 1)
    {
        if (size > 0)
            *m_next = 0;
    }
    bool Take(const Utf8Bytes& character)
    {
        m_room -= character.count;
        if (m_room < 0)
            return false;
        m_next = std::transform(character.bytes, character.bytes + character.count, m_next,
            [](char byte) { return static_cast<T>(static_cast<unsigned char>(byte)); });
        *m_next = 0;
        return true;
    }

private:
    T* m_next;
    int m_room;
};

template<class Char, class Sink> void EncodeText(const Char* text, int count, Sink sink)
{
    const Char* end = text + (count < 0 ? TextLength(text) : BoundedTextLength(text, count));
    for (; text != end && sink.Take(EncodeAt(text, end)); ++text) {
    }
}

template<class Sink> void EncodeCharacter(const ZnChar** cursor, Sink sink)
{
    if (**cursor)
        sink.Take(EncodeAt(*cursor, nullptr));
}

struct Sequence
{
    char32_t character = 0;
    int length = 0; // 0 when the end of the input cuts the character off.
};

template<class Unit> Sequence ReadSequence(const Unit* at, const Unit* end)
{
    const unsigned lead = at[0] & 0xFF;
    if (lead < 0x80)
        return {lead, 1};
    const int length = lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
    if (end - at < length)
        return {};
    constexpr unsigned leadBits[] = {0x3F, 0x0F, 0x07};
    char32_t character = lead & leadBits[length - 2];
    for (int i = 1; i < length; ++i)
        character = character << 6 | (at[i] & 0x3F);
    return {character, length};
}

int PutUtf16(char32_t character, ZnChar* out)
{
    if (character > 0x10FFFF)
        character = QChar::ReplacementCharacter;
    if (!QChar::requiresSurrogates(character)) {
        out[0] = static_cast<ZnChar>(character);
        return 1;
    }
    out[0] = QChar::highSurrogate(character);
    out[1] = QChar::lowSurrogate(character);
    return 2;
}

template<class Unit> ConvertResult StepToUtf16(const Unit** cursor, const Unit* end, ZnChar* out)
{
    const Sequence sequence = *cursor == end ? Sequence() : ReadSequence(*cursor, end);
    if (sequence.length == 0)
        return {0, 0, ConvertResult::Incomplete};
    *cursor += sequence.length;
    return {1, PutUtf16(sequence.character, out), ConvertResult::Done};
}

// Calls step for each character until the end, a NUL, a cut-off character or a full target. append returns false when
// the units don't fit.
template<class Out, class Unit, class Step, class Append>
ConvertResult DecodeText(const Unit* begin, const Unit* end, Step step, Append append)
{
    ConvertResult result;
    const Unit* at = begin;
    while (at != end && *at) {
        Out units[4];
        const Unit* next = at;
        const ConvertResult one = step(&next, end, units);
        const bool stopped = one.status == ConvertResult::Incomplete || one.status == ConvertResult::Full;
        if (stopped || !append(units, one.produced)) {
            result.status = stopped ? one.status : ConvertResult::Full;
            break;
        }
        if (one.status != ConvertResult::Done)
            result.status = one.status;
        at = next;
    }
    result.consumed = static_cast<int>(at - begin);
    return result;
}

template<class Out, class Unit, class Step>
ConvertResult DecodeToBuilder(const Unit* begin, const Unit* end, Step step, CSafeStringBuilderBase<Out>& out)
{
    const int length = out.GetLength();
    ConvertResult result = DecodeText<Out>(begin, end, step, [&out](const Out* units, int count) {
        out.Append(units, count);
        return true;
    });
    result.produced = out.GetLength() - length;
    return result;
}

struct Folding
{
    char32_t character;
    const char* plain;
};

// clang-format off
constexpr Folding foldings[] = {
    {0x2018, "'"}, {0x2019, "'"}, {0x2032, "'"},
    {0x201C, "\""}, {0x201D, "\""}, {0x2033, "\""}, {0x02BA, "\""}, {0x3003, "\""},
    {0x200B, " "}, {0x2060, " "}, {0x3000, " "}, {0xFEFF, " "},
    {0x2026, "..."},
};
// clang-format on

const char* FindFolding(char32_t character)
{
    const auto found = std::find_if(std::begin(foldings), std::end(foldings),
        [character](const Folding& folding) { return folding.character == character; });
    return found == std::end(foldings) ? nullptr : found->plain;
}

} // namespace

void AppendUtf8(const ZnChar* text, CSafeStringBuilderA& out)
{
    EncodeText(text, wholeText, BuilderSink<char>(out));
}

void AppendUtf8(const ZnChar* text, int count, CSafeStringBuilderA& out)
{
    EncodeText(text, count, BuilderSink<char>(out));
}

void AppendUtf8Wide(const ZnChar* text, CSafeStringBuilder& out)
{
    EncodeText(text, wholeText, BuilderSink<ZnChar>(out));
}

void AppendUtf8Wide(const ZnChar* text, int count, CSafeStringBuilder& out)
{
    EncodeText(text, count, BuilderSink<ZnChar>(out));
}

void WriteUtf8(const ZnChar* text, char* buffer, int size)
{
    EncodeText(text, wholeText, BufferSink<char>(buffer, size));
}

void WriteUtf8Wide(const ZnChar* text, ZnChar* buffer, int size)
{
    EncodeText(text, wholeText, BufferSink<ZnChar>(buffer, size));
}

void AppendLatin1AsUtf8(const char* text, CSafeStringBuilderA& out)
{
    EncodeText(text, wholeText, BuilderSink<char>(out));
}

void AppendLatin1AsUtf8(const char* text, CSafeStringBuilder& out)
{
    EncodeText(text, wholeText, BuilderSink<ZnChar>(out));
}

void WriteLatin1AsUtf8(const char* text, char* buffer, int size)
{
    EncodeText(text, wholeText, BufferSink<char>(buffer, size));
}

void WriteLatin1AsUtf8Wide(const char* text, ZnChar* buffer, int size)
{
    EncodeText(text, wholeText, BufferSink<ZnChar>(buffer, size));
}

void AppendUtf8Char(const ZnChar** cursor, CSafeStringBuilderA& out)
{
    EncodeCharacter(cursor, BuilderSink<char>(out));
}

void AppendUtf8Char(const ZnChar** cursor, CSafeStringBuilder& out)
{
    EncodeCharacter(cursor, BuilderSink<ZnChar>(out));
}

void AppendLatin1CharAsUtf8(const char* cursor, CSafeStringBuilderA& out)
{
    BuilderSink<char>(out).Take(EncodeAt(cursor, nullptr));
}

void AppendLatin1CharAsUtf8(const char* cursor, CSafeStringBuilder& out)
{
    BuilderSink<ZnChar>(out).Take(EncodeAt(cursor, nullptr));
}

ConvertResult DecodeUtf8Step(const char** cursor, const char* end, ZnChar out[4])
{
    return StepToUtf16(cursor, end, out);
}

ConvertResult DecodeUtf8StepUnits(const ZnChar** cursor, const ZnChar* end, ZnChar out[4])
{
    return StepToUtf16(cursor, end, out);
}

ConvertResult DecodeUtf8(const char* begin, const char* end, CSafeStringBuilder& out)
{
    return DecodeToBuilder<ZnChar>(begin, end, DecodeUtf8Step, out);
}

ConvertResult DecodeUtf8Units(const ZnChar* begin, const ZnChar* end, CSafeStringBuilder& out)
{
    return DecodeToBuilder<ZnChar>(begin, end, DecodeUtf8StepUnits, out);
}

ConvertResult DecodeUtf8ToBuffer(const char* begin, const char* end, ZnChar* out, ZnChar* outEnd)
{
    ZnChar* next = out;
    ConvertResult result = DecodeText<ZnChar>(begin, end, DecodeUtf8Step, [&](const ZnChar* units, int count) {
        if (outEnd - next < count)
            return false;
        next = std::copy_n(units, count, next);
        return true;
    });
    result.produced = static_cast<int>(next - out);
    return result;
}

ConvertResult DecodeUtf8ToBuffer(const char* begin, const char* end, ZnChar* out, int capacity)
{
    return DecodeUtf8ToBuffer(begin, end, out, out + capacity);
}

ConvertResult DecodeUtf8Latin1Step(const char** cursor, const char* end, char* out, int capacity)
{
    const Sequence sequence = *cursor == end ? Sequence() : ReadSequence(*cursor, end);
    if (sequence.length == 0)
        return {0, 0, ConvertResult::Incomplete};

    const char byte[] = {static_cast<char>(sequence.character), 0};
    const bool isLatin1 = sequence.character < 0xFF;
    const char* plain = isLatin1 ? byte : FindFolding(sequence.character);
    const int produced = isLatin1 ? 1 : TextLength(plain);
    if (produced > capacity)
        return {0, 0, ConvertResult::Full};
    std::copy_n(plain, produced, out);
    *cursor += sequence.length;
    return {sequence.length, produced, plain ? ConvertResult::Done : ConvertResult::NotRepresentable};
}

ConvertResult DecodeUtf8ToLatin1(const char* begin, const char* end, CSafeStringBuilderA& out)
{
    const auto step = [](const char** cursor, const char* limit, char* bytes) {
        return DecodeUtf8Latin1Step(cursor, limit, bytes, 4);
    };
    return DecodeToBuilder<char>(begin, end, step, out);
}

ConvertResult StorePendingUtf8(PendingUtf8& pending, const char* begin, const char* end)
{
    if (end - begin > static_cast<int>(sizeof pending.bytes))
        return {0, 0, ConvertResult::Full};
    pending.count = static_cast<int>(end - begin);
    std::copy(begin, end, pending.bytes);
    return {};
}

ConvertResult ContinuePendingUtf8(PendingUtf8& pending, const char** cursor, const char* end, ZnChar out[4])
{
    PendingUtf8 joined = pending;
    const auto room = static_cast<std::ptrdiff_t>(sizeof joined.bytes) - joined.count;
    const auto added = static_cast<int>(std::min(room, end - *cursor));
    std::copy_n(*cursor, added, joined.bytes + joined.count);

    const char* next = joined.bytes;
    const ConvertResult result = DecodeUtf8Step(&next, joined.bytes + joined.count + added, out);
    if (result.status == ConvertResult::Done) {
        *cursor += std::max(0, static_cast<int>(next - joined.bytes) - pending.count);
        pending.count = 0;
    }
    return result;
}

} // namespace ZnTextEncoding
