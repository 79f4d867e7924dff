#include "app/ui/CPress.h"

#include <QGuiApplication>
#include <QMouseEvent>
#include <QStyleHints>
#include <QTouchEvent>

namespace {

bool IsTouch(const QInputEvent& event)
{
    return event.type() == QEvent::TouchBegin || event.type() == QEvent::TouchUpdate;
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
    m_place = PlaceOf(press);
}

bool CPress::IsDragged(const QInputEvent& movement) const
{
    return (PlaceOf(movement) - m_place).manhattanLength() >= QGuiApplication::styleHints()->startDragDistance();
}
