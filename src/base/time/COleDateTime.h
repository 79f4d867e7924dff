#pragma once

#include "base/strings/QCString.h"

#include <QDateTime>
#include <QMetaType>

#include <cstdint>

class CLanguageLocale;

namespace QZnVcDateTime {

// A duration in seconds, which can also be null or invalid.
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

    // Returns the total seconds, which wrap at 32 bits, that is, at about 68 years.
    std::int64_t SetSpan(int days, int hours, int minutes, int seconds);
    std::int64_t GetTotalSeconds() const { return m_seconds; }

    // The status is a COleDateTime::Status.
    int GetStatus() const;
    void SetStatus(int status);

private:
    std::int64_t m_seconds = 0;
};

// A date-time as plain data: its day number and its COleDateTime::Status.
struct COleDateValue
{
    double date = 0;
    int status = 2;
};

// A local time split into its fields. dayOfWeek runs from 1 for Monday to 7 for Sunday.
struct SystemTime
{
    std::uint16_t year, month, dayOfWeek, day, hour, minute, second, millisecond;
};

// The program's date-time class: a local QDateTime that can also be null or invalid. It converts to and from a day
// number (an "OLE date"), which counts days since 30 December 1899 with the time as the fraction. Invalid values sort
// before null ones, and those before all valid ones.
class COleDateTime
{
public:
    enum Status { Valid = 0, Invalid = 1, Null = 2 };

    // The Julian day of 30 December 1899, which has the day number 0.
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

    // Returns 0 when the result is valid, and 1 otherwise.
    int SetDateTime(int year, int month, int day, int hour, int minute, int second);

    const QDateTime& GetQDateTime() const { return m_value; }
    QDate GetDate() const { return m_value.date(); }
    QTime GetTime() const { return m_value.time(); }

    int GetStatus() const;
    bool IsValid() const { return GetStatus() == Valid; }
    bool IsNull() const { return m_value.isNull(); }
    void SetNull() { m_value = {}; }
    // The status Null makes the value null; any other status changes nothing.
    void SetStatus(int status);

    // Returns the day number. A value without a date gives 0, so check IsNull to tell it from 30 December 1899.
    double GetOleDate() const;
    explicit operator double() const { return GetOleDate(); }
    void SetOleDate(double date);
    void SetOleDateWithStatus(int status, double date);
    void SetOleDateOrNull(int isNull, double date);

    // These count milliseconds since 30 December 1899 in local time. In both directions 0 stands for null.
    std::int64_t GetMSecs() const;
    void SetMSecs(std::int64_t msecs);
    // These get or set only the date or only the time. Setting 0 makes the whole value null.
    std::int64_t GetDateMSecs() const;
    void SetDateMSecs(std::int64_t msecs);
    std::int64_t GetTimeMSecs() const;
    void SetTimeMSecs(std::int64_t msecs);

    // A file time counts units of 100 ns since 1601 in UTC. A value that isn't valid gives 0.
    void GetFileTime(std::uint64_t* fileTime) const;
    void SetFileTime(std::uint64_t fileTime);
    bool GetSystemTime(SystemTime* out) const;
    void SetSystemTime(const SystemTime& time);

    // The locale ids that stand for the user's and the system's locale in FormatLocale and the parsers.
    static constexpr int UserLcid = 1024;
    static constexpr int SystemLcid = 2048;
    enum PartFlag { TimeOnly = 1, DateOnly = 2 };

    // Formats with the strftime directives %a %A %b %B %d %H %I %j %m %M %p %S %U %w %y %Y. Names are those of the
    // given locale, or of the default one. A null value gives an empty text.
    QCString Format(const QString& pattern) const;
    QCString Format(const ZnChar* pattern) const { return Format(ToQString(pattern)); }
    QCString Format(const QString& pattern, const CLanguageLocale& locale) const;
    QCString Format(const ZnChar* pattern, const CLanguageLocale& locale) const
    {
        return Format(ToQString(pattern), locale);
    }
    // Formats in the locale's short form. flags are PartFlag values; without them a value at midnight is shown as a
    // date alone.
    QCString FormatLocale(int flags, const CLanguageLocale& locale) const;
    QCString FormatLocale(int flags, int lcid) const;

    // These read a date in the locale's short or long form, and take missing fields from today. Parse into a null
    // value: when the text doesn't match, an old valid value stays and the result is true.
    bool ParseDateTime(const QString& text, int flags = 0, int lcid = UserLcid);
    bool ParseDateTime(const ZnChar* text, int flags = 0, int lcid = UserLcid)
    {
        return ParseDateTime(ToQString(text), flags, lcid);
    }
    bool ParseDateTimeLocale(const QString& text, int lcid);
    bool ParseDateLocale(const QString& text, int lcid);
    // Reads the text against a pattern in the notation of QDateTime::toString.
    bool ParsePattern(const QString& text, const QString& pattern);

    void AddDays(double days) { SetOleDate(GetOleDate() + days); }
    static std::int64_t SecondsTo(const COleDateTime& from, const COleDateTime& to);

    // These work in elapsed seconds, so a change to or from summer time shifts the clock time.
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
