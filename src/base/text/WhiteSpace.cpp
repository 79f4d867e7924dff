#include "base/text/WhiteSpace.h"

#include <algorithm>
#include <type_traits>

namespace {

template<class Char> Char SkipAscii(const Char** cursor)
{
    while (IsWhiteSpace(static_cast<std::make_unsigned_t<Char>>(**cursor)))
        ++*cursor;
    return **cursor;
}

template<class Char> const Char* SkipBlankText(const Char* text, const Char* end)
{
    while (text && text != end && (*text == ' ' || *text == '\r' || *text == '\n' || *text == '\t'))
        ++text;
    return text;
}

template<class Test> QString& TrimLeft(QString& text, Test drop)
{
    const auto kept = std::find_if_not(text.cbegin(), text.cend(), drop);
    return text.remove(0, static_cast<int>(kept - text.cbegin()));
}

template<class Test> QString& TrimRight(QString& text, Test drop)
{
    const auto kept = std::find_if_not(text.crbegin(), text.crend(), drop);
    text.chop(static_cast<int>(kept - text.crbegin()));
    return text;
}

auto IsUnicodeSpace = [](QChar character) { return character.isSpace(); };

auto IsIn(const ZnChar* set)
{
    return [view = QStringView(set, TextLength(set))](QChar character) { return view.contains(character); };
}

} // namespace

char SkipAsciiSpacesA(const char** cursor)
{
    return SkipAscii(cursor);
}
ZnChar SkipAsciiSpaces(const ZnChar** cursor)
{
    return SkipAscii(cursor);
}

const char* SkipBlanksA(const char* text, const char* end)
{
    return SkipBlankText(text, end);
}
const ZnChar* SkipBlanks(const ZnChar* text, const ZnChar* end)
{
    return SkipBlankText(text, end);
}

void SkipSpaces(const ZnChar** cursor)
{
    while (QChar(**cursor).isSpace())
        ++*cursor;
}

QString& TrimSpaces(QString& text)
{
    return text = text.trimmed();
}
QString& TrimLeftSpaces(QString& text)
{
    return TrimLeft(text, IsUnicodeSpace);
}
QString& TrimRightSpaces(QString& text)
{
    return TrimRight(text, IsUnicodeSpace);
}

void TrimWide(ZnChar* text)
{
    if (!text)
        return;
    const ZnChar* begin = text;
    const ZnChar* end = text + TextLength(text);
    while (IsWhiteSpace(*begin))
        ++begin;
    while (end > begin && IsWhiteSpace(end[-1]))
        --end;
    *std::copy(begin, end, text) = 0;
}

QString& TrimLeftChars(QString& text, const ZnChar* set)
{
    return TrimLeft(text, IsIn(set));
}
QString& TrimRightChars(QString& text, const ZnChar* set)
{
    return TrimRight(text, IsIn(set));
}
