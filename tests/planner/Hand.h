#pragma once

class QPoint;
class Screen;

// Presses on the planner's window with the mouse or a finger. Places are those of the window.
class Hand
{
public:
    // Adds the column "isFinger" to a test's data, with a row for each.
    static void AddRows();

    // The screen must outlive the hand.
    Hand(Screen& screen, bool isFinger) : m_screen(screen), m_isFinger(isFinger) {}

    void Press(const QPoint& place);
    void MoveTo(const QPoint& place);
    void Release(const QPoint& place);
    // A double click or a double tap, however long the planner takes for the first half.
    void PressTwice(const QPoint& place);

private:
    Screen& m_screen;
    const bool m_isFinger;
};
