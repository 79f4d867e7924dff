#include "model/info/CInfoColor.h"

#include "base/core/IsGuiThread.h"

namespace Zadeve {

void CInfoColor::SetColor(const QColor& color)
{
    if (color == m_row.color)
        return;
    m_row.color = color;
    Mark();
    Q_EMIT ColorChanged();
}

void CInfoColor::SetRead(bool isRead)
{
    if (isRead != IsRead())
        SetReadDate(isRead ? COleDateTime::Now() : COleDateTime());
}

void CInfoColor::SetReadDate(const COleDateTime& date)
{
    if (date == m_row.readDate)
        return;
    m_row.readDate = date;
    Mark();
    Q_EMIT ReadDateChanged();
}

void CInfoColor::Mark()
{
    Q_ASSERT(IsGuiThread());
    m_row.changedMode = ChangedMode::Changed;
    SetModified(true);
}

} // namespace Zadeve
