#include "app/settings/CProperty.h"

#include "base/core/IsGuiThread.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "store/tables/CPropertyLite.h"

#include <QSettings>

#include <utility>

namespace {

const QString styleKey = QStringLiteral("Style");

template<class Value> void Write(CPropertyLite::Property property, Value value)
{
    const CZadeveSqLiteDB* const database = CZadeveSqLiteDB::GetCurrent();
    if (database && database->IsOpen() && !CPropertyLite().WriteProperty(property, value))
        qWarning("Setting %d can't be stored", static_cast<int>(property));
}

template<class Field, class Value> bool Replace(Field& field, const std::optional<Value>& value)
{
    return value && std::exchange(field, static_cast<Field>(*value)) != field;
}

} // namespace

CProperty::CProperty(QObject* parent)
    : QObject(parent), m_style(static_cast<Style>(QSettings().value(styleKey, S_DEFAULT).toInt()))
{
}

void CProperty::TakeOver(const CPropertyRecord& record)
{
    Q_ASSERT(IsGuiThread());
    m_schoolOptions = record.schoolOptions.value_or(0);
    m_databaseVersion = record.schemaVersion.value_or(0);
    m_download.inWorkingHours = record.downloadIntervalHigh.value_or(InitialDownloadHigh);
    m_download.otherwise = record.downloadIntervalLow.value_or(InitialDownloadLow);
    m_upload.inWorkingHours = record.uploadIntervalHigh.value_or(InitialUpload);
    m_upload.otherwise = record.uploadIntervalLow.value_or(InitialUpload);
    if (Replace(m_style, record.style))
        Q_EMIT StyleChanged();
    if (Replace(m_scaleFactor, record.scaleFactor))
        Q_EMIT ScaleFactorChanged();
    if (Replace(m_calendarLocation, record.calendarLocation))
        Q_EMIT CalendarLocationChanged();
}

void CProperty::SetStyle(Style style)
{
    Q_ASSERT(IsGuiThread());
    if (m_style == style)
        return;
    m_style = style;
    Q_EMIT StyleChanged();
    Write(CPropertyLite::Property::Style, static_cast<int>(style));
    QSettings().setValue(styleKey, static_cast<int>(style));
}

void CProperty::SetScaleFactor(double scaleFactor)
{
    if (m_scaleFactor == scaleFactor)
        return;
    TryScaleFactor(scaleFactor);
    StoreScaleFactor();
}

void CProperty::TryScaleFactor(double scaleFactor)
{
    Q_ASSERT(IsGuiThread());
    if (std::exchange(m_scaleFactor, scaleFactor) != scaleFactor)
        Q_EMIT ScaleFactorChanged();
}

void CProperty::StoreScaleFactor() const
{
    Write(CPropertyLite::Property::ScaleFactor, m_scaleFactor);
}

void CProperty::SetCalendarLocation(CalendarLocation location)
{
    Q_ASSERT(IsGuiThread());
    if (m_calendarLocation == location)
        return;
    m_calendarLocation = location;
    Q_EMIT CalendarLocationChanged();
    Write(CPropertyLite::Property::CalendarLocation, static_cast<int>(location));
}

bool CProperty::IsWorkingHours(const QDateTime& time)
{
    const int hour = time.time().hour();
    return time.date().dayOfWeek() <= Qt::Friday && hour >= 8 && hour < 16;
}

double CProperty::DownloadIntervalDays() const
{
    constexpr double millisecondsPerDay = 86400000;
    return DownloadInterval() / millisecondsPerDay;
}
