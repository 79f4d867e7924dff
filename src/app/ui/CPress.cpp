#include "app/ui/CPress.h"

#include <QGuiApplication>
#include <QMouseEvent>
#include <QStyleHints>
#include <QTouchEvent>

#include <algorithm>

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

const QList<QTouchEvent::TouchPoint>& FingersOf(const QInputEvent& touch)
{
    return static_cast<const QTouchEvent&>(touch).touchPoints();
}

bool IsNew(const QTouchEvent::TouchPoint& finger)
{
    return finger.state() == Qt::TouchPointPressed;
}

// Several fingers count as the one that has just come down, or else as the first of them.
QPointF PlaceOf(const QInputEvent& event)
{
    if (!IsTouch(event))
        return static_cast<const QMouseEvent&>(event).screenPos();
    const QList<QTouchEvent::TouchPoint>& fingers = FingersOf(event);
    const auto newest = std::find_if(fingers.begin(), fingers.end(), IsNew);
    return (newest == fingers.end() ? fingers.first() : *newest).screenPos();
}

int DragDistance()
{
    return QGuiApplication::styleHints()->startDragDistance();
}

} // namespace

void CPress::Begin(const QInputEvent& press)
{
    const QPointF place = PlaceOf(press);
    m_isSecondHalf = IsTouch(press) ? IsSecondTap(place, press.timestamp()) : IsMarkedAsSecond(press);
    m_tapTime = IsTouch(press) && !m_isSecondHalf ? press.timestamp() : 0;
    m_place = place;
    if (IsTouch(press))
        AddFingers(static_cast<const QTouchEvent&>(press));
}

void CPress::AddFingers(const QTouchEvent& press)
{
    if (press.type() == QEvent::TouchBegin)
        m_fingers.clear();
    for (const QTouchEvent::TouchPoint& finger : press.touchPoints())
        if (IsNew(finger))
            m_fingers[finger.id()] = press.timestamp();
}

bool CPress::IsSecondTap(const QPointF& place, ulong time) const
{
    const auto interval = static_cast<ulong>(QGuiApplication::styleHints()->mouseDoubleClickInterval());
    return m_tapTime != 0 && time - m_tapTime < interval && (place - m_place).manhattanLength() < fingerTip;
}

bool CPress::IsDisturbed(const QInputEvent& event) const
{
    const bool hasSeveralFingers = IsTouch(event) && FingersOf(event).size() > 1;
    return hasSeveralFingers || (PlaceOf(event) - m_place).manhattanLength() >= DragDistance();
}

bool CPress::IsBesideRestingFingers(const QTouchEvent& press) const
{
    const auto longestTap = static_cast<ulong>(QGuiApplication::styleHints()->mousePressAndHoldInterval());
    const auto rests = [&](const QTouchEvent::TouchPoint& finger) {
        return press.timestamp() - m_fingers.value(finger.id()) > longestTap
               && (finger.screenPos() - finger.startScreenPos()).manhattanLength() < DragDistance();
    };
    const QList<QTouchEvent::TouchPoint>& fingers = press.touchPoints();
    return std::all_of(fingers.begin(), fingers.end(),
        [&](const QTouchEvent::TouchPoint& finger) { return IsNew(finger) || rests(finger); });
}
