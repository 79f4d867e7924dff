#include "widgets/desktop/FitOnScreen.h"

#include <QGuiApplication>
#include <QScreen>
#include <QWidget>
#include <QWindow>

namespace {

// The window manager tells the real frame only after the window is shown. This one is ample.
constexpr QMargins Frame(8, 40, 8, 8);

QRect GetRoom(const QWidget& window)
{
    const QWindow* const active = QGuiApplication::focusWindow();
    return (active ? active->screen() : window.screen())->availableGeometry().marginsRemoved(Frame);
}

} // namespace

bool IsLargerThanScreen(const QWidget& window)
{
    return window.size().boundedTo(GetRoom(window).size()) != window.size();
}

void FitOnScreen(QWidget& window)
{
    const QRect room = GetRoom(window);
    const QSize size = window.size().boundedTo(room.size());
    const QSize spare = room.size() - size;
    window.setGeometry({room.topLeft() + QPoint(spare.width() / 2, spare.height() / 2), size});
}
