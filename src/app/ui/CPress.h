#pragma once

#include <QHash>
#include <QPointF>

class QInputEvent;
class QTouchEvent;

// What one press of mouse, pen or finger is, judged by the press before it and by its movement. Each finger that comes
// down begins a press of its own. It is given the mouse and touch events of a window.
class CPress
{
public:
    void Begin(const QInputEvent& press);

    // True for the second half of a double click or a double tap.
    bool IsSecondHalf() const { return m_isSecondHalf; }
    // True when the press is no longer one that rests: it has moved so far that it scrolls, selects or drags something,
    // or a second finger is down.
    bool IsDisturbed(const QInputEvent& event) const;
    // True when the other fingers only hold the screen: they have stayed in their places for longer than a tap.
    bool IsBesideRestingFingers(const QTouchEvent& press) const;

private:
    void AddFingers(const QTouchEvent& press);
    bool IsSecondTap(const QPointF& place, ulong time) const;

    QPointF m_place;
    // When the last tap began, in the time of the events. It is 0 after a mouse and after a double tap.
    ulong m_tapTime = 0;
    bool m_isSecondHalf = false;
    // When each finger came down, by its id. A finger that has left stays here until all have.
    QHash<int, ulong> m_fingers;
};
