#pragma once

#include <QByteArray>

#include <ctime>

// Puts the process into another time zone as long as this object lives.
class TimeZone
{
public:
    // In this zone the clock goes from 00:00 to 01:00 on Friday 30 April 2027.
    static constexpr const char* SummerBeginsAtMidnight = "Africa/Cairo";

    explicit TimeZone(const char* name) { Set(name); }
    ~TimeZone() { Set(m_former); }
    TimeZone(const TimeZone&) = delete;
    TimeZone& operator=(const TimeZone&) = delete;

private:
    static void Set(const QByteArray& name)
    {
        if (name.isNull())
            qunsetenv("TZ");
        else
            qputenv("TZ", name);
        tzset();
    }

    const QByteArray m_former = qgetenv("TZ");
};
