#pragma once

#include <QDateTime>
#include <QObject>

#include <atomic>

struct CPropertyRecord;

// The settings that hold for the whole program: the style and scale of the screens, and how often it synchronises. They
// lie in the school's database. The style also lies in the user's settings, since the first screen comes before any
// database is open. GUI thread, except that any thread may ask for the intervals.
class CProperty : public QObject
{
    Q_OBJECT
    Q_PROPERTY(Style style READ GetStyle WRITE SetStyle NOTIFY StyleChanged)
    Q_PROPERTY(double scaleFactor READ GetScaleFactor WRITE SetScaleFactor NOTIFY ScaleFactorChanged)
    Q_PROPERTY(CalendarLocation calendarLocation READ GetCalendarLocation WRITE SetCalendarLocation NOTIFY
            CalendarLocationChanged)
public:
    enum Style { S_BLACK = 0, S_BLUE_PINK = 1, S_WHITE = 2, S_DEFAULT = S_WHITE };
    Q_ENUM(Style)
    enum CalendarLocation { Left = 0, Right = 1, Default = Right };
    Q_ENUM(CalendarLocation)

    explicit CProperty(QObject* parent = nullptr);

    // Takes over the values that a school's database holds. What the school hasn't set gets its initial value, because
    // another school's may be in place. The user's own choices then stay as they are.
    void TakeOver(const CPropertyRecord& record);

    Style GetStyle() const { return m_style; }
    void SetStyle(Style style);
    // A factor of 1 is the natural size. No limits are checked here: the screens keep themselves legible.
    double GetScaleFactor() const { return m_scaleFactor; }
    void SetScaleFactor(double scaleFactor);
    // These are the two halves of SetScaleFactor, for a factor that the user still has to confirm.
    Q_INVOKABLE void TryScaleFactor(double scaleFactor);
    Q_INVOKABLE void StoreScaleFactor() const;
    CalendarLocation GetCalendarLocation() const { return m_calendarLocation; }
    void SetCalendarLocation(CalendarLocation location);

    // What the school allows, as bits.
    int GetSchoolOptions() const { return m_schoolOptions; }
    int GetDatabaseVersion() const { return m_databaseVersion; }

    // True from Monday to Friday between 8:00 and 16:00.
    static bool IsWorkingHours(const QDateTime& time = QDateTime::currentDateTime());
    // The intervals that hold at this hour, in milliseconds.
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
    // These hold until the school sets its own.
    static constexpr int InitialDownloadHigh = 15 * Minute;
    static constexpr int InitialDownloadLow = 30 * Minute;
    static constexpr int InitialUpload = 3 * Minute;

    int m_schoolOptions = 0;
    int m_databaseVersion = 0;
    Style m_style;
    CalendarLocation m_calendarLocation = Default;
    double m_scaleFactor = 1;
    CInterval m_download{{InitialDownloadHigh}, {InitialDownloadLow}};
    CInterval m_upload{{InitialUpload}, {InitialUpload}};
};
