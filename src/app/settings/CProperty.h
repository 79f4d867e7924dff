#pragma once

#include <QDateTime>
#include <QObject>

#include <atomic>

struct CPropertyRecord;

// The settings that hold for the whole program: looks and scale of the screens, and how
// often it synchronises. They lie in the school's database; the style also in the user's
// settings, since the first screen comes before any database is open. GUI thread, but for
// the intervals, which any thread may ask for.
class CProperty : public QObject
{
    Q_OBJECT
    Q_PROPERTY(Style style READ GetStyle WRITE SetStyle NOTIFY StyleChanged)
    Q_PROPERTY(double scaleFactor READ GetScaleFactor WRITE SetScaleFactor NOTIFY ScaleFactorChanged)
    Q_PROPERTY(CalendarLocation calendarLocation READ GetCalendarLocation WRITE SetCalendarLocation NOTIFY CalendarLocationChanged)
public:
    enum Style { S_BLACK = 0, S_BLUE_PINK = 1, S_WHITE = 2, S_DEFAULT = S_WHITE };
    Q_ENUM(Style)
    enum CalendarLocation { Left = 0, Right = 1, Default = Right };
    Q_ENUM(CalendarLocation)

    explicit CProperty(QObject* parent = nullptr);

    // What a database holds; what it doesn't hold stays as it is.
    void TakeOver(const CPropertyRecord& record);

    Style GetStyle() const { return m_style; }
    void SetStyle(Style style);
    // 1 is the natural size. Screens see to it that they stay legible.
    double GetScaleFactor() const { return m_scaleFactor; }
    void SetScaleFactor(double scaleFactor);
    // The two halves of that, for a factor that the user still has to confirm.
    Q_INVOKABLE void TryScaleFactor(double scaleFactor);
    Q_INVOKABLE void StoreScaleFactor() const;
    CalendarLocation GetCalendarLocation() const { return m_calendarLocation; }
    void SetCalendarLocation(CalendarLocation location);

    // What the school allows, as bits.
    int GetSchoolOptions() const { return m_schoolOptions; }
    int GetDatabaseVersion() const { return m_databaseVersion; }

    // Monday to Friday, from 8 to 16 o'clock.
    static bool IsWorkingHours(const QDateTime& time = QDateTime::currentDateTime());
    // In milliseconds, as they are at this hour.
    int DownloadInterval() const { return m_download.At(IsWorkingHours()); }
    int UploadInterval() const { return m_upload.At(IsWorkingHours()); }
    double DownloadIntervalDays() const;

Q_SIGNALS:
    void StyleChanged();
    void ScaleFactorChanged();
    void CalendarLocationChanged();

private:
    struct CInterval
    {
        int At(bool isWorkingHours) const { return isWorkingHours ? inWorkingHours : otherwise; }

        std::atomic<int> inWorkingHours;
        std::atomic<int> otherwise;
    };

    static constexpr int Minute = 60000;

    int m_schoolOptions = 0;
    int m_databaseVersion = 0;
    Style m_style;
    CalendarLocation m_calendarLocation = Default;
    double m_scaleFactor = 1;
    CInterval m_download{{15 * Minute}, {30 * Minute}};
    CInterval m_upload{{3 * Minute}, {3 * Minute}};
};
