#include "grid/input/GridKeys.h"

#include <QKeyEvent>

std::optional<CGridMoveRequest> GetKeyMove(const QKeyEvent& event)
{
    constexpr int First = CGridMoveRequest::ToFirst;
    constexpr int Last = CGridMoveRequest::ToLast;
    constexpr int Forward = CGridMoveRequest::PageForward;
    constexpr int Back = CGridMoveRequest::PageBack;
    static constexpr struct
    {
        int key;
        QPoint plain;
        QPoint withControl;
    } Moves[] = {
        {Qt::Key_Left, {-1, 0}, {First, 0}},
        {Qt::Key_Right, {1, 0}, {Last, 0}},
        {Qt::Key_Up, {0, -1}, {0, First}},
        {Qt::Key_Down, {0, 1}, {0, Last}},
        {Qt::Key_Home, {First, 0}, {First, First}},
        {Qt::Key_End, {Last, 0}, {Last, Last}},
        {Qt::Key_PageUp, {0, Back}, {0, Back}},
        {Qt::Key_PageDown, {0, Forward}, {0, Forward}},
    };
    const bool hasShift = event.modifiers() & Qt::ShiftModifier;
    if (event.key() == Qt::Key_Tab || event.key() == Qt::Key_Backtab)
        return CGridMoveRequest{event.key() == Qt::Key_Backtab || hasShift ? -1 : 1, 0};
    for (const auto& move : Moves) {
        const QPoint steps = event.modifiers() & Qt::ControlModifier ? move.withControl : move.plain;
        if (move.key == event.key())
            return CGridMoveRequest{steps.x(), steps.y(), hasShift};
    }
    return {};
}
