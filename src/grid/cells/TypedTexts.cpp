#include "grid/cells/TypedTexts.h"

#include "base/text/NumberText.h"
#include "paint/painter/SystemColors.h"

#include <QRegularExpression>

#include <algorithm>

namespace {

QRegularExpressionMatch Match(const char* pattern, const QString& text)
{
    return QRegularExpression(QLatin1String(pattern)).match(text);
}

int GetNumber(const QRegularExpressionMatch& match, int group)
{
    return WideToLong(ToZnChars(match.captured(group)));
}

// Returns the year with these last two digits that lies within 50 years of this year.
int WidenYear(int twoDigits, int thisYear)
{
    const int year = thisYear - thisYear % 100 + twoDigits;
    return year > thisYear + 50 ? year - 100 : year < thisYear - 50 ? year + 100 : year;
}

QDate ToDate(int number, const QDate& today)
{
    if (number <= 31)
        return {today.year(), today.month(), number};
    if (number <= 3112)
        return {today.year(), number % 100, number / 100};
    if (number <= 311299)
        return {WidenYear(number % 100, today.year()), number / 100 % 100, number / 10000};
    return {number % 10000, number / 10000 % 100, number / 1000000};
}

QTime ToTime(int number, const QTime& now)
{
    if (number <= 24)
        return {number, 0};
    if (number <= 2399)
        return {number / 100, number % 100};
    return number <= 239999 ? QTime(number / 10000, number / 100 % 100, number % 100) : now;
}

QDate GetWeekStart(int week, int year)
{
    const QDate newYear(year, 1, 1);
    return newYear.addDays(7 * week - (newYear.dayOfWeek() % 7 + 1) - 5);
}

QDateTime ReadShortDate(const QString& text, const QDateTime& now)
{
    if (const auto days = Match(R"(^\s*([+-]\d+)$)", text); days.hasMatch())
        return now.addDays(GetNumber(days, 1));
    if (const auto week = Match(R"(^\s*[Ww]\s*(\d+)\s*$)", text); week.hasMatch() && GetNumber(week, 1) <= 53)
        return {GetWeekStart(GetNumber(week, 1), now.date().year()), now.time()};
    const auto numbers = Match(R"(^\s*(\d+)(?: (\d*))?$)", text);
    if (!numbers.hasMatch())
        return {};
    const QTime time = ToTime(GetNumber(numbers, 2), now.time());
    return time.isValid() ? QDateTime(ToDate(GetNumber(numbers, 1), now.date()), time) : QDateTime();
}

quint32 ReadHex(const QString& digits)
{
    return WideToULong(ToZnChars(digits), nullptr, 16);
}

bool ReadThreeNumbers(const QRegularExpressionMatch& match, int full, quint32& colour)
{
    if (std::max({GetNumber(match, 1), GetNumber(match, 2), GetNumber(match, 3)}) > full)
        return false;
    const auto part = [&](int group) { return GetNumber(match, group) * 255 / full; };
    colour = ArgbToColorRef(qRgb(part(1), part(2), part(3)));
    return true;
}

bool ReadBareHex(const QString& digits, quint32& colour)
{
    const quint32 number = ReadHex(digits);
    switch (digits.size()) {
    case 2: colour = number * 0x010101; return true;
    case 3:
        colour = ArgbToColorRef(qRgb((number >> 8) * 0x11, (number >> 4 & 0xf) * 0x11, (number & 0xf) * 0x11));
        return true;
    case 6: colour = ArgbToColorRef(number); return true;
    default: return false;
    }
}

} // namespace

std::optional<COleDateTime> ParseShortDate(const QString& text, const QDateTime& now)
{
    const QDateTime date = ReadShortDate(text, now);
    if (!date.isValid() || date.date().year() < 100 || date.date().year() > 9999)
        return {};
    return COleDateTime(date);
}

bool IsDayCountText(const QString& text)
{
    return Match(R"(^\s*[+-])", text).hasMatch();
}

bool IsWeekText(const QString& text)
{
    return Match(R"(^\s*[Ww]\s*\d)", text).hasMatch();
}

bool ParseColourText(const QString& typed, quint32& colour)
{
    const QString text = typed.trimmed();
    if (text.isEmpty())
        colour = NoColor;
    else if (Match(R"(^#[0-9a-fA-F]{1,8}$)", text).hasMatch())
        colour = ArgbToColorRef(ReadHex(text.mid(1)));
    else if (Match(R"(^0x[0-9a-fA-F]{1,8}$)", text).hasMatch())
        colour = ReadHex(text.mid(2));
    else if (const auto bytes = Match(R"(^(\d+) +(\d+) +(\d+)$)", text); bytes.hasMatch())
        return ReadThreeNumbers(bytes, 255, colour);
    else if (const auto percentages = Match(R"(^(\d+)% *(\d+)% *(\d+)%?$)", text); percentages.hasMatch())
        return ReadThreeNumbers(percentages, 100, colour);
    else
        return Match(R"(^\d*[a-fA-F][0-9a-fA-F]*$)", text).hasMatch() && ReadBareHex(text, colour);
    return true;
}
