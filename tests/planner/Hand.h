#pragma once

#include <QMap>
#include <QPoint>

class Screen;

// Presses on the planner's window with the mouse or a finger. Places are those of the window.
class Hand
{
public:
    // Adds the column "isFinger" to a test's data, with a row for each.
    static void AddRows();

    // The screen must outlive the hand.
    Hand(Screen& screen, bool isFinger) : m_screen(screen), m_isFinger(isFinger) {}

    // Several fingers may be down at once. The mouse knows only one.
    void Press(const QPoint& place, int finger = 0);
    void MoveTo(const QPoint& place, int finger = 0);
    void Release(const QPoint& place, int finger = 0);
    // A double click or a double tap, however long the planner takes for the first half.
    void PressTwice(const QPoint& place, int finger = 0);

private:
    void Touch(int finger, Qt::TouchPointState state, const QPoint& place);

    Screen& m_screen;
    const bool m_isFinger;
    // Where each finger is that is down.
    QMap<int, QPoint> m_fingers;
};
