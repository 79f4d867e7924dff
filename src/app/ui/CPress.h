#pragma once

#include <QPointF>

class QInputEvent;

// What one press of mouse, pen or finger is, judged by its movement. It is given the mouse and touch events of a window.
class CPress
{
public:
    void Begin(const QInputEvent& press);

    // True when the press has moved so far that it scrolls, selects or drags something.
    bool IsDragged(const QInputEvent& movement) const;

private:
    QPointF m_place;
};
