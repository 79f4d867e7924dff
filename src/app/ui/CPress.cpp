#include "app/ui/CPress.h"

#include <QGuiApplication>
#include <QMouseEvent>
#include <QStyleHints>
#include <QTouchEvent>

namespace {

// A finger that taps twice hits places that are less than this apart, in pixels. The lowest row is higher.
constexpr int fingerTip = 24;

bool IsTouch(const QInputEvent& event)
{
    return event.type() == QEvent::TouchBegin || event.type() == QEvent::TouchUpdate;
}

// Qt marks the second press of a mouse or a pen, but not that of a finger.
bool IsMarkedAsSecond(const QInputEvent& press)
{
    return (static_cast<const QMouseEvent&>(press).flags() & Qt::MouseEventCreatedDoubleClick) != 0;
}

bool HasSeveralFingers(const QInputEvent& event)
{
    return IsTouch(event) && static_cast<const QTouchEvent&>(event).touchPoints().size() > 1;
}

// Several fingers count as the first of them.
QPointF PlaceOf(const QInputEvent& event)
{
    return IsTouch(event) ? static_cast<const QTouchEvent&>(event).touchPoints().first().screenPos()
                          : static_cast<const QMouseEvent&>(event).screenPos();
}

} // namespace

void CPress::Begin(const QInputEvent& press)
{
    const QPointF place = PlaceOf(press);
    m_isSecondHalf = IsTouch(press) ? IsSecondTap(place, press.timestamp()) : IsMarkedAsSecond(press);
    m_tapTime = IsTouch(press) && !m_isSecondHalf ? press.timestamp() : 0;
    m_place = place;
}

bool CPress::IsSecondTap(const QPointF& place, ulong time) const
{
    const auto interval = static_cast<ulong>(QGuiApplication::styleHints()->mouseDoubleClickInterval());
    return m_tapTime != 0 && time - m_tapTime < interval && (place - m_place).manhattanLength() < fingerTip;
}

bool CPress::IsDisturbed(const QInputEvent& event) const
{
    return HasSeveralFingers(event)
           || (PlaceOf(event) - m_place).manhattanLength() >= QGuiApplication::styleHints()->startDragDistance();
}
