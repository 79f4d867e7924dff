#include "base/time/CDateEntry.h"

#include "base/strings/Digits.h"

#include <QLocale>

#include <algorithm>
#include <array>

namespace {

constexpr int missing = -1;

// The numbers that the user typed, assigned to their fields.
struct TypedDate
{
    int year = missing;
    int month = missing;
    int day = missing;
    int hour = missing;
    int minute = missing;

    QDateTime At(int someYear) const
    {
        const bool timed = hour != missing && minute != missing;
        return {QDate(someYear, month, day), timed ? QTime(hour, minute) : QTime(0, 0)};
    }
};

using Order = std::array<int TypedDate::*, 5>;

int TypedDate::*FieldOf(QChar letter)
{
    switch (letter.unicode()) {
    case 'd': return &TypedDate::day;
    case 'M': return &TypedDate::month;
    case 'y': return &TypedDate::year;
    default: return nullptr;
    }
}

// Returns the order in which fields are typed: that of the user's short date format, then hour and minute.
Order TypedOrder()
{
    Order order = {&TypedDate::day, &TypedDate::month, &TypedDate::year, &TypedDate::hour, &TypedDate::minute};
    std::size_t found = 0;
    for (const QChar letter : QLocale().dateFormat(QLocale::ShortFormat)) {
        const auto field = FieldOf(letter);
        if (field && found < 3 && (found == 0 || order[found - 1] != field))
            order[found++] = field;
    }
    return order;
}

TypedDate ReadNumbers(const QString& text)
{
    constexpr int tooLarge = 1000000;
    const auto isDigit = [](QChar character) { return IsDigit(character.unicode()); };
    TypedDate typed;
    auto at = text.cbegin();
    for (const auto field : TypedOrder()) {
        at = std::find_if(at, text.cend(), isDigit);
        if (at == text.cend())
            break;
        int number = 0;
        for (; at != text.cend() && isDigit(*at); ++at)
            number = std::min(number * 10 + at->unicode() - '0', tooLarge);
        typed.*field = number;
    }
    return typed;
}

// Finds the year for a date that was typed without one. The search starts at the current year, or at the nearer limit
// when today lies outside the limits, and moves a year at a time. Returns false with a null value when no year fits,
// and with an invalid value when the date doesn't exist in the year reached.
bool FindYear(const TypedDate& typed, const CDateEntryLimits& limits, COleDateTime& value)
{
    const auto side = [&limits](const COleDateTime& time) {
        return !limits.max.IsNull() && time > limits.max ? -1 : !limits.min.IsNull() && time < limits.min ? 1 : 0;
    };
    const COleDateTime now = COleDateTime::Now();
    const int nowSide = side(now);
    int year = (nowSide < 0 ? limits.max : nowSide > 0 ? limits.min : now).GetDate().year();
    for (int direction = 0;; year += direction) {
        value = typed.At(year);
        const int step = side(value);
        if (!value.IsValid() || step == 0)
            return value.IsValid();
        if (step == -direction) {
            value.SetNull();
            return false;
        }
        direction = step;
    }
}

} // namespace

void CDateEntryLimits::EnsurePivotYear()
{
    if (pivotYear < 0)
        pivotYear = QDate::currentDate().year() - 75;
}

int CDateEntryLimits::WidenYear(int year) const
{
    if (year < 0 || year >= 100)
        return year;
    const int widened = year + pivotYear / 100 * 100;
    return widened < pivotYear ? widened + 100 : widened;
}

bool CDateEntryLimits::Contains(const COleDateTime& value) const
{
    return value.IsValid() && (min.IsNull() || min <= value) && (max.IsNull() || value <= max);
}

bool CDateEntry::IsInRange()
{
    if (limits.Contains(value))
        return true;
    value.SetNull();
    return false;
}

bool CDateEntry::Parse(const QString& text)
{
    limits.EnsurePivotYear();
    TypedDate typed = ReadNumbers(text);
    if (typed.year != missing && typed.day == missing) {
        // Only two numbers were typed in a format that begins with the year, so they are month and day.
        typed.day = typed.month;
        typed.month = typed.year;
        typed.year = missing;
    }
    if (typed.year == missing) {
        if (!FindYear(typed, limits, value))
            return false;
    } else {
        value = typed.At(limits.WidenYear(typed.year));
    }
    return value.IsValid() && (!limits.checkRange || IsInRange());
}
