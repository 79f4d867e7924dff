#include "model/course/CCourseColor.h"

#include "base/core/IsGuiThread.h"

namespace Zadeve {

void CCourseColor::SetColor(const QColor& color)
{
    Q_ASSERT(IsGuiThread());
    if (color == m_row.color)
        return;
    m_row.color = color;
    m_row.changedMode = ChangedMode::Changed;
    SetModified(true);
    Q_EMIT ColorChanged();
}

} // namespace Zadeve
