#include "base/time/COleDateTime.h"

#include <cmath>

namespace QZnVcDateTime {

namespace {

constexpr std::int64_t nullSpan = std::int64_t(0x8000000000000000);
constexpr std::int64_t invalidSpan = nullSpan + 1;
// 1 January 1970 in units of 100 ns since 1601.
constexpr std::int64_t epochFileTime = 116444736000000000;

// Converts a day number, which may be negative, to milliseconds. Halves are rounded up.
std::int64_t MSecsOf(double oleDate)
{
    return static_cast<std::int64_t>(std::floor(oleDate * COleDateTime::MSecsPerDay + 0.5));
}

// Where summer time begins at midnight, 00:00 stands for the first moment that the day has.
QDateTime MakeLocalTime(const QDate& date, const QTime& time)
{
    const QDateTime value(date, time);
    return !value.isValid() && date.isValid() && time == QTime(0, 0) ? date.startOfDay() : value;
}

bool IsLateStartOfDay(const QDateTime& value)
{
    // Asking for the start of a day is slow, and no clock skips more than two hours.
    const QTime time = value.time();
    return time > QTime(0, 0) && time <= QTime(2, 0) && value == value.date().startOfDay();
}

QDateTime FromMSecs(std::int64_t msecs)
{
    std::int64_t day = msecs / COleDateTime::MSecsPerDay;
    std::int64_t rest = msecs % COleDateTime::MSecsPerDay;
    if (rest < 0) {
        rest += COleDateTime::MSecsPerDay;
        --day;
    }
    return MakeLocalTime(QDate::fromJulianDay(day + COleDateTime::JulianOffset),
        QTime::fromMSecsSinceStartOfDay(static_cast<int>(rest)));
}

} // namespace

std::int64_t CDateTimeSpan::SetSpan(int days, int hours, int minutes, int seconds)
{
    const std::int64_t total = ((std::int64_t(days) * 24 + hours) * 60 + minutes) * 60 + seconds;
    m_seconds = static_cast<std::int32_t>(total);
    return m_seconds;
}

int CDateTimeSpan::GetStatus() const
{
    return m_seconds == nullSpan      ? COleDateTime::Null
           : m_seconds == invalidSpan ? COleDateTime::Invalid
                                      : COleDateTime::Valid;
}

void CDateTimeSpan::SetStatus(int status)
{
    if (status == COleDateTime::Invalid)
        m_seconds = invalidSpan;
    else if (status == COleDateTime::Null)
        m_seconds = nullSpan;
    else if (status == COleDateTime::Valid && GetStatus() != COleDateTime::Valid)
        m_seconds = 0;
}

COleDateTime COleDateTime::FromFileTime(std::uint64_t fileTime)
{
    COleDateTime value;
    value.SetFileTime(fileTime);
    return value;
}

COleDateTime::COleDateTime(const QDate& date) : m_value(MakeLocalTime(date, QTime(0, 0))) {}

COleDateTime COleDateTime::Now()
{
    return QDateTime::currentDateTime();
}

int COleDateTime::SetDateTime(int year, int month, int day, int hour, int minute, int second)
{
    m_value = MakeLocalTime(QDate(year, month, day), QTime(hour, minute, second));
    return IsValid() ? 0 : 1;
}

int COleDateTime::GetStatus() const
{
    return m_value.isNull() ? Null : m_value.isValid() ? Valid : Invalid;
}

void COleDateTime::SetStatus(int status)
{
    if (status == Null)
        SetNull();
}

double COleDateTime::GetOleDate() const
{
    if (!GetDate().isValid())
        return 0;
    // The start of a day is its whole number, also when the day has no midnight.
    const std::int64_t msecs = IsLateStartOfDay(m_value) ? 0 : GetTimeMSecs();
    return static_cast<double>(m_value.date().toJulianDay() - JulianOffset) + static_cast<double>(msecs) / MSecsPerDay;
}

void COleDateTime::SetOleDate(double date)
{
    // Day numbers beyond this limit, and NaN, give an invalid value.
    constexpr double limit = 1e9;
    if (!(std::fabs(date) < limit))
        m_value = QDateTime(QDate(), QTime(0, 0));
    else
        m_value = FromMSecs(MSecsOf(date));
}

void COleDateTime::SetOleDateWithStatus(int status, double date)
{
    if (status == Valid)
        SetOleDate(date);
    else
        SetStatus(status);
}

void COleDateTime::SetOleDateOrNull(int isNull, double date)
{
    SetOleDateWithStatus(isNull ? Null : Valid, date);
}

std::int64_t COleDateTime::GetMSecs() const
{
    return GetDateMSecs() + GetTimeMSecs();
}

void COleDateTime::SetMSecs(std::int64_t msecs)
{
    m_value = msecs == 0 ? QDateTime() : FromMSecs(msecs);
}

std::int64_t COleDateTime::GetDateMSecs() const
{
    return GetDate().isValid() ? (GetDate().toJulianDay() - JulianOffset) * MSecsPerDay : 0;
}

void COleDateTime::SetDateMSecs(std::int64_t msecs)
{
    if (msecs == 0)
        SetNull();
    else
        m_value = QDateTime(FromMSecs(msecs).date(), m_value.time().isValid() ? m_value.time() : QTime(0, 0));
}

std::int64_t COleDateTime::GetTimeMSecs() const
{
    return m_value.time().isValid() ? m_value.time().msecsSinceStartOfDay() : 0;
}

void COleDateTime::SetTimeMSecs(std::int64_t msecs)
{
    if (msecs == 0)
        SetNull();
    else
        m_value.setTime(FromMSecs(msecs).time());
}

void COleDateTime::GetFileTime(std::uint64_t* fileTime) const
{
    *fileTime = IsValid() ? static_cast<std::uint64_t>(m_value.toMSecsSinceEpoch() * 10000 + epochFileTime) : 0;
}

void COleDateTime::SetFileTime(std::uint64_t fileTime)
{
    m_value = QDateTime::fromMSecsSinceEpoch((static_cast<std::int64_t>(fileTime) - epochFileTime) / 10000);
}

bool COleDateTime::GetSystemTime(SystemTime* out) const
{
    const QDate date = m_value.date();
    const QTime time = m_value.time();
    const int values[] = {date.year(), date.month(), date.dayOfWeek(), date.day(), time.hour(), time.minute(),
        time.second(), time.msec()};
    std::uint16_t* const fields[] = {&out->year, &out->month, &out->dayOfWeek, &out->day, &out->hour, &out->minute,
        &out->second, &out->millisecond};
    for (int i = 0; i < 8; ++i)
        *fields[i] = static_cast<std::uint16_t>(values[i]);
    return true;
}

void COleDateTime::SetSystemTime(const SystemTime& time)
{
    m_value =
        QDateTime(QDate(time.year, time.month, time.day), QTime(time.hour, time.minute, time.second, time.millisecond));
}

std::int64_t COleDateTime::SecondsTo(const COleDateTime& from, const COleDateTime& to)
{
    return (to.m_value.toMSecsSinceEpoch() - from.m_value.toMSecsSinceEpoch()) / 1000;
}

COleDateTime operator+(const COleDateTime& time, const CDateTimeSpan& span)
{
    return time.m_value.addSecs(span.GetTotalSeconds());
}

COleDateTime operator-(const COleDateTime& time, const CDateTimeSpan& span)
{
    return time.m_value.addSecs(-span.GetTotalSeconds());
}

CDateTimeSpan operator-(const COleDateTime& later, const COleDateTime& earlier)
{
    return CDateTimeSpan::FromSeconds(static_cast<std::int32_t>(COleDateTime::SecondsTo(earlier, later)));
}

bool operator<(const COleDateTime& a, const COleDateTime& b)
{
    const int statusA = a.GetStatus();
    const int statusB = b.GetStatus();
    if (statusA == COleDateTime::Valid && statusB == COleDateTime::Valid)
        return a.m_value < b.m_value;
    // Invalid values sort first, then null ones, then valid ones.
    const auto rank = [](int status) { return status == COleDateTime::Valid ? 3 : status; };
    return rank(statusA) < rank(statusB);
}

} // namespace QZnVcDateTime
