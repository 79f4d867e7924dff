#include "base/time/DateText.h"

#include "base/core/TextScanners.h"

#include <QLocale>

#include <array>
#include <cstdlib>

namespace {

template<class Char> void TakeOneOf(const Char** cursor, const char* separators)
{
    for (; *separators; ++separators) {
        if (**cursor == static_cast<Char>(*separators)) {
            ++*cursor;
            return;
        }
    }
}

template<class Char> bool ReadCompact(const Char** cursor, COleDateTime& value)
{
    if (!*cursor || !**cursor) {
        value.SetNull();
        return false;
    }
    static constexpr struct
    {
        int width;
        const char* separators;
    } parts[] = {
        {4, "- /"},
        {2, "- /"},
        {2, " "},
        {2, ":"},
        {2, ":"},
        {2, ""},
    };
    std::array<int, std::size(parts)> numbers;
    for (std::size_t i = 0; i < numbers.size(); ++i) {
        numbers[i] = ReadDecimal(*cursor, parts[i].width);
        TakeOneOf(cursor, parts[i].separators);
    }
    if (value.SetDateTime(numbers[0], numbers[1], numbers[2], numbers[3], numbers[4], numbers[5]) != 0)
        value.SetOleDate(0);
    return value.IsValid();
}

} // namespace

bool ParseDateTimeTextAt(const ZnChar** cursor, COleDateTime& value)
{
    return ReadCompact(cursor, value);
}
bool ParseDateTimeTextAt(const char** cursor, COleDateTime& value)
{
    return ReadCompact(cursor, value);
}
bool ParseDateTimeTextAt(const ZnChar* text, const ZnChar** end, COleDateTime& value)
{
    return ReadCompact(&(*end = text), value);
}
bool ParseDateTimeTextAt(const char* text, const char** end, COleDateTime& value)
{
    return ReadCompact(&(*end = text), value);
}

bool IsDateTimeText(const ZnChar* text)
{
    COleDateTime value;
    return ParseDateTimeText(text, value);
}

bool IsDateTimeText(const char* text)
{
    return IsDateTimeText(QString::fromLatin1(text));
}

QCString FormatDateTimeCompact(const COleDateTime& value)
{
    return value.IsValid() ? value.Format(u"%Y%m%d%H%M%S") : QCString();
}

QCString FormatDateCompact(const QDate& date)
{
    // The date's own toString takes the digits of the desktop's language.
    return QLocale::c().toString(date, QStringLiteral("yyyyMMdd"));
}

bool ParseMSecsText(const char* text, COleDateTime& value)
{
    value.SetMSecs(text ? std::strtoll(text, nullptr, 10) : 0);
    return value.IsValid();
}

bool ParseMSecsText(const ZnChar* text, COleDateTime& value)
{
    return ParseMSecsText(ToQString(text).toLatin1().constData(), value);
}
