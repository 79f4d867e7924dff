#pragma once

#include "base/strings/QCString.h"

#include <QDateTime>
#include <QMetaType>

#include <cstdint>

class CLanguageLocale;

namespace QZnVcDateTime {

// A number of seconds, or one of the two markers.
class CDateTimeSpan
{
public:
    CDateTimeSpan() = default;
    CDateTimeSpan(int days, int hours, int minutes, int seconds) { SetSpan(days, hours, minutes, seconds); }
    static CDateTimeSpan FromSeconds(std::int64_t seconds)
    {
        CDateTimeSpan span;
        span.m_seconds = seconds;
        return span;
    }

    // Computed in 32 bits: about 68 years at most.
    std::int64_t SetSpan(int days, int hours, int minutes, int seconds);
    std::int64_t GetTotalSeconds() const { return m_seconds; }

    // 0 valid, 1 invalid, 2 null.
    int GetStatus() const;
    void SetStatus(int status);

private:
    std::int64_t m_seconds = 0;
};

// The plain record of a date-time: the day number, and 0 valid, 1 invalid, 2 null.
struct COleDateValue
{
    double date = 0;
    int status = 2;
};

// Eight numbers of a local time; Monday is 1 and Sunday 7.
struct SystemTime
{
    std::uint16_t year, month, dayOfWeek, day, hour, minute, second, millisecond;
};

// The system's one date-time: a local QDateTime that can also be null or invalid, and
// is stored as a day number (days since 30 December 1899, the fraction is the time).
// Order: invalid < null < every valid value.
class COleDateTime
{
public:
    enum Status { Valid = 0, Invalid = 1, Null = 2 };

    // Julian day of day number 0.
    static constexpr int JulianOffset = 2415019;
    static constexpr std::int64_t MSecsPerDay = 86400000;

    COleDateTime() = default;
    COleDateTime(const QDateTime& value) : m_value(value.toLocalTime()) {}
    // The first moment of the day, which isn't 00:00 where summer time begins at midnight.
    explicit COleDateTime(const QDate& date);
    explicit COleDateTime(double oleDate) { SetOleDate(oleDate); }
    COleDateTime(int year, int month, int day, int hour, int minute, int second)
    {
        SetDateTime(year, month, day, hour, minute, second);
    }
    COleDateTime(const COleDateValue& value) { SetOleDateOrNull(value.status != Valid, value.date); }
    static COleDateTime FromFileTime(std::uint64_t fileTime);
    static COleDateTime Now();
    operator COleDateValue() const { return {GetOleDate(), GetStatus()}; }

    // 0 when the result is valid.
    int SetDateTime(int year, int month, int day, int hour, int minute, int second);

    const QDateTime& GetQDateTime() const { return m_value; }
    QDate GetDate() const { return m_value.date(); }
    QTime GetTime() const { return m_value.time(); }

    int GetStatus() const;
    bool IsValid() const { return GetStatus() == Valid; }
    bool IsNull() const { return m_value.isNull(); }
    void SetNull() { m_value = {}; }
    // 2 makes the value null; others change nothing.
    void SetStatus(int status);

    // The day number; 0 without a date, so the number alone can't tell null.
    double GetOleDate() const;
    explicit operator double() const { return GetOleDate(); }
    void SetOleDate(double date);
    void SetOleDateWithStatus(int status, double date);
    void SetOleDateOrNull(int isNull, double date);

    // Milliseconds since 30 December 1899 local time; 0 stands for null both ways.
    std::int64_t GetMSecs() const;
    void SetMSecs(std::int64_t msecs);
    // One part alone; the setters leave the other part as it was.
    std::int64_t GetDateMSecs() const;
    void SetDateMSecs(std::int64_t msecs);
    std::int64_t GetTimeMSecs() const;
    void SetTimeMSecs(std::int64_t msecs);

    // Units of 100 ns since 1601, UTC; 0 for a value that isn't valid.
    void GetFileTime(std::uint64_t* fileTime) const;
    void SetFileTime(std::uint64_t fileTime);
    bool GetSystemTime(SystemTime* out) const;
    void SetSystemTime(const SystemTime& time);

    // Language numbers of the parsers and of FormatLocale: the user's locale and the system's.
    static constexpr int UserLcid = 1024;
    static constexpr int SystemLcid = 2048;
    enum PartFlag { TimeOnly = 1, DateOnly = 2 };

    // strftime patterns: %a %A %b %B %d %H %I %j %m %M %p %S %U %w %y %Y; names in the
    // locale, the default one when none is given. Empty for a null value.
    QCString Format(const QString& pattern) const;
    QCString Format(const ZnChar* pattern) const { return Format(ToQString(pattern)); }
    QCString Format(const QString& pattern, const CLanguageLocale& locale) const;
    QCString Format(const ZnChar* pattern, const CLanguageLocale& locale) const { return Format(ToQString(pattern), locale); }
    // The locale's own short form; midnight shows as a date alone.
    QCString FormatLocale(int flags, const CLanguageLocale& locale) const;
    QCString FormatLocale(int flags, int lcid) const;

    // As the user types them, in the locale's short or long form. What a text lacks comes
    // from today. Parse into a fresh value: a text that doesn't fit leaves the old one.
    bool ParseDateTime(const QString& text, int flags = 0, int lcid = UserLcid);
    bool ParseDateTime(const ZnChar* text, int flags = 0, int lcid = UserLcid) { return ParseDateTime(ToQString(text), flags, lcid); }
    bool ParseDateTimeLocale(const QString& text, int lcid);
    bool ParseDateLocale(const QString& text, int lcid);
    // Against a pattern in Qt's notation.
    bool ParsePattern(const QString& text, const QString& pattern);

    void AddDays(double days) { SetOleDate(GetOleDate() + days); }
    static std::int64_t SecondsTo(const COleDateTime& from, const COleDateTime& to);

    // Real seconds: a change of summer time in between counts.
    friend COleDateTime operator+(const COleDateTime& time, const CDateTimeSpan& span);
    friend COleDateTime operator-(const COleDateTime& time, const CDateTimeSpan& span);
    friend CDateTimeSpan operator-(const COleDateTime& later, const COleDateTime& earlier);

    friend bool operator==(const COleDateTime& a, const COleDateTime& b) { return a.m_value == b.m_value; }
    friend bool operator!=(const COleDateTime& a, const COleDateTime& b) { return !(a == b); }
    friend bool operator<(const COleDateTime& a, const COleDateTime& b);
    friend bool operator>(const COleDateTime& a, const COleDateTime& b) { return b < a; }
    friend bool operator<=(const COleDateTime& a, const COleDateTime& b) { return !(b < a); }
    friend bool operator>=(const COleDateTime& a, const COleDateTime& b) { return !(a < b); }

private:
    QDateTime m_value;
};

using COleDateTimeNull = COleDateTime;

} // namespace QZnVcDateTime

using QZnVcDateTime::CDateTimeSpan;
using QZnVcDateTime::COleDateTime;
using QZnVcDateTime::COleDateValue;

Q_DECLARE_METATYPE(QZnVcDateTime::COleDateTime)
