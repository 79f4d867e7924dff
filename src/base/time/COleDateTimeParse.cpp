// The members of COleDateTime that read a typed date, and the field readers of DateText.h that they are built on.
#include "base/time/COleDateTime.h"

#include "base/core/TextScanners.h"
#include "base/text/NumberText.h"
#include "base/time/CDateEntry.h"
#include "base/time/DateText.h"

#include <QCoreApplication>
#include <QLocale>

#include <algorithm>
#include <array>
#include <limits>

namespace {

// Returns 1 to 12 when the text begins with a month's name, and 0 otherwise. length receives the name's length.
int MatchMonth(const ZnChar* text, QLocale::FormatType format, int* length = nullptr)
{
    const QStringView view(text, TextLength(text));
    for (int month = 1; month <= 12; ++month) {
        const QString name = QLocale().monthName(month, format);
        if (!name.isEmpty() && view.startsWith(name, Qt::CaseInsensitive)) {
            if (length)
                *length = name.size();
            return month;
        }
    }
    return 0;
}

bool IsDateSeparator(ZnChar character)
{
    return character == ' ' || character == '-' || character == '/' || character == ':';
}

// Reads a text against a date pattern in Qt's notation, one run of equal letters at a time.
class PatternReader
{
public:
    explicit PatternReader(const ZnChar* text) : m_text(text) {}

    bool Read(const ZnChar* pattern)
    {
        while (*pattern && !m_ended) {
            const ZnChar letter = *pattern;
            int length = 1;
            while (pattern[length] == letter)
                ++length;
            pattern += length;
            if (!ReadRun(letter, length, *pattern))
                return false;
            // The M of "AM" or "PM" belongs to the run before it and doesn't mean month.
            if ((letter == 'A' || letter == 'P') && *pattern == 'M')
                ++pattern;
            else if ((letter == 'a' || letter == 'p') && *pattern == 'm')
                ++pattern;
        }
        return m_fields[Day] != unset || m_fields[Month] != unset;
    }

    QDateTime GetValue() const
    {
        const QDate today = QDate::currentDate();
        return {QDate(Get(Year, today.year()), Get(Month, today.month()), Get(Day, today.day())), GetTime()};
    }

private:
    enum Field { Day, Month, Year, Hour, Minute, Second, Millisecond, FieldCount };
    static constexpr int unset = std::numeric_limits<int>::min();

    bool ReadRun(ZnChar letter, int length, ZnChar next)
    {
        switch (letter) {
        case 'd': return ReadNumber(Day, length, next);
        case 'M': return length < 3 ? ReadNumber(Month, length, next) : ReadMonthName(length);
        case 'y': return ReadYear(next);
        case 'H':
        case 'h': return ReadNumber(Hour, length, next);
        case 'm': return ReadNumber(Minute, length, next);
        case 's': return ReadNumber(Second, length, next);
        case 'z': return ReadNumber(Millisecond, length, next);
        case 'A':
        case 'P':
        case 'a':
        case 'p': return true;
        default: return IsDateSeparator(letter) && ReadSeparators(length);
        }
    }

    bool ReadNumber(Field field, int width, ZnChar next)
    {
        m_fields[field] = ParseDateField(&m_text, width, next);
        return true;
    }

    bool ReadYear(ZnChar next)
    {
        const ZnChar* const begin = m_text;
        ReadNumber(Year, 4, next);
        if (m_text != begin) {
            CDateEntryLimits window;
            window.EnsurePivotYear();
            m_fields[Year] = window.WidenYear(m_fields[Year]);
        }
        return true;
    }

    bool ReadMonthName(int length)
    {
        int nameLength = 0;
        if (const int month =
                MatchMonth(m_text, length == 3 ? QLocale::ShortFormat : QLocale::LongFormat, &nameLength)) {
            m_fields[Month] = month;
            m_text += nameLength;
        }
        return true;
    }

    // The text may end at a separator; the fields read so far then make up the date.
    bool ReadSeparators(int count)
    {
        for (; count > 0 && *m_text; --count) {
            if (!IsDateSeparator(*m_text++))
                return false;
        }
        m_ended = count > 0;
        return true;
    }

    int Get(Field field, int missing) const { return m_fields[field] == unset ? missing : m_fields[field]; }

    QTime GetTime() const
    {
        if (m_fields[Hour] <= 0 && m_fields[Minute] <= 0 && m_fields[Second] <= 0)
            return {0, 0};
        const QTime now = QTime::currentTime();
        return {Get(Hour, now.hour()), Get(Minute, now.minute()), Get(Second, 0), Get(Millisecond, 0)};
    }

    const ZnChar* m_text;
    bool m_ended = false;
    std::array<int, FieldCount> m_fields = {unset, unset, unset, unset, unset, unset, unset};
};

// Gives the locale for UserLcid or SystemLcid. Returns false for any other id.
bool LocaleOfLcid(int lcid, QLocale* locale)
{
    if (lcid != COleDateTime::UserLcid && lcid != COleDateTime::SystemLcid)
        return false;
    *locale = lcid == COleDateTime::UserLcid ? QLocale() : QLocale::system();
    return true;
}

} // namespace

namespace QZnVcDateTime {

bool COleDateTime::ParseDateTime(const QString& text, int flags, int lcid)
{
    if (flags & TimeOnly) {
        m_value.setTime(QTime::fromString(text, Qt::TextDate));
        return m_value.isValid();
    }
    return (!(flags & DateOnly) && ParseDateTimeLocale(text, lcid)) || ParseDateLocale(text, lcid);
}

bool COleDateTime::ParseDateTimeLocale(const QString& text, int lcid)
{
    if (text == QCoreApplication::translate("QObject", "now", "COleDateTime")) {
        *this = Now();
        return IsValid();
    }
    QLocale locale;
    if (LocaleOfLcid(lcid, &locale)
        && (ParsePattern(text, locale.dateTimeFormat(QLocale::ShortFormat))
            || ParsePattern(text, locale.dateTimeFormat(QLocale::LongFormat))))
        return true;
    return IsValid();
}

bool COleDateTime::ParseDateLocale(const QString& text, int lcid)
{
    QLocale locale;
    if (LocaleOfLcid(lcid, &locale)
        && (ParsePattern(text, locale.dateFormat(QLocale::ShortFormat))
            || ParsePattern(text, locale.dateFormat(QLocale::LongFormat))))
        return true;
    return IsValid();
}

bool COleDateTime::ParsePattern(const QString& text, const QString& pattern)
{
    PatternReader reader(ToZnChars(text));
    if (!reader.Read(ToZnChars(pattern)))
        return false;
    m_value = reader.GetValue();
    return m_value.isValid();
}

} // namespace QZnVcDateTime

int ParseDateField(const ZnChar** cursor, int width, ZnChar separator)
{
    const ZnChar* end = *cursor;
    int number = 0;
    if (IsDateSeparator(separator)) {
        number = WideToLong(*cursor, &end);
    } else if (width > 0) {
        const bool negative = *end == '-';
        if (*end == '-' || *end == '+') {
            ++end;
            --width;
        }
        number = ReadDecimal(end, std::min(width, 9));
        if (negative)
            number = -number;
    }
    if (number >= 0)
        *cursor = end;
    return number;
}

int MatchMonthName(const ZnChar** cursor)
{
    return MatchMonth(*cursor, QLocale::LongFormat) - 1;
}
int MatchMonthNameShort(const ZnChar** cursor)
{
    return MatchMonth(*cursor, QLocale::ShortFormat) - 1;
}
