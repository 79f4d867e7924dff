// The members of COleDateTime that write a value as text.
#include "base/time/COleDateTime.h"

#include "base/strings/CSafeStringBuilder.h"
#include "base/text/CLanguageLocale.h"

#include <QLocale>

namespace {

void AppendTwoDigits(CSafeStringBuilder& out, int number)
{
    if (number < 10)
        out.AppendChar('0');
    out.AppendInt(number);
}

// Appends what a strftime directive stands for. Returns false when letter is no directive.
bool AppendDirective(CSafeStringBuilder& out, ZnChar letter, const QDateTime& value, const QLocale& locale)
{
    const QDate date = value.date();
    const QTime time = value.time();
    switch (letter) {
    case '%': out.AppendChar('%'); break;
    case 'a': out.AppendQString(locale.dayName(date.dayOfWeek(), QLocale::ShortFormat)); break;
    case 'A': out.AppendQString(locale.dayName(date.dayOfWeek(), QLocale::LongFormat)); break;
    case 'b':
    case 'h': out.AppendQString(locale.monthName(date.month(), QLocale::ShortFormat)); break;
    case 'B': out.AppendQString(locale.monthName(date.month(), QLocale::LongFormat)); break;
    case 'd': AppendTwoDigits(out, date.day()); break;
    case 'H': AppendTwoDigits(out, time.hour()); break;
    case 'I': AppendTwoDigits(out, time.hour() > 12 ? time.hour() - 12 : time.hour()); break;
    case 'j': out.AppendQString(QString::number(date.dayOfYear()).rightJustified(3, '0')); break;
    case 'm': AppendTwoDigits(out, date.month()); break;
    case 'M': AppendTwoDigits(out, time.minute()); break;
    case 'p': out.AppendA(time.hour() < 12 ? "AM" : "PM"); break;
    case 'S': AppendTwoDigits(out, time.second()); break;
    case 'U':
    case 'W': AppendTwoDigits(out, date.weekNumber()); break;
    case 'w': AppendTwoDigits(out, date.dayOfWeek() - 1); break;
    case 'y': AppendTwoDigits(out, date.year() % 100); break;
    case 'Y': AppendTwoDigits(out, date.year()); break;
    case 'c':
    case 'x':
    case 'X':
    case 'z':
    case 'Z': break;
    default: return false;
    }
    return true;
}

QCString FormatPattern(const QDateTime& value, const QString& pattern, const QLocale& locale)
{
    if (value.isNull())
        return {};
    CSafeStringBuilder out;
    for (const ZnChar* at = ToZnChars(pattern); *at; ++at) {
        if (at[0] == '%' && at[1] && AppendDirective(out, at[1], value, locale))
            ++at;
        else
            out.AppendChar(*at);
    }
    return out.GetQCString();
}

} // namespace

namespace QZnVcDateTime {

QCString COleDateTime::Format(const QString& pattern) const
{
    return FormatPattern(m_value, pattern, QLocale());
}

QCString COleDateTime::Format(const QString& pattern, const CLanguageLocale& locale) const
{
    return FormatPattern(m_value, pattern, locale.GetLocale());
}

QCString COleDateTime::FormatLocale(int flags, const CLanguageLocale& language) const
{
    const QLocale locale = language.GetLocale();
    if (flags & TimeOnly)
        return locale.toString(m_value.time(), QLocale::ShortFormat);
    if (!(flags & DateOnly) && GetTimeMSecs() != 0)
        return locale.toString(m_value, QLocale::ShortFormat);
    return locale.toString(m_value.date(), QLocale::ShortFormat);
}

QCString COleDateTime::FormatLocale(int flags, int lcid) const
{
    CLanguageLocale locale;
    locale.SetFromLcid(lcid);
    return FormatLocale(flags, locale);
}

} // namespace QZnVcDateTime
