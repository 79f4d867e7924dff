#include "widgets/desktop/KeyState.h"

#include "base/core/IsGuiThread.h"

#include <QGuiApplication>

bool IsKeyDown(Qt::Key key)
{
    Q_ASSERT(IsGuiThread());
    const Qt::KeyboardModifiers held = QGuiApplication::queryKeyboardModifiers();
    switch (key) {
    case Qt::Key_Shift: return held & Qt::ShiftModifier;
    case Qt::Key_Control: return held & Qt::ControlModifier;
    case Qt::Key_Alt: return held & Qt::AltModifier;
    case Qt::Key_Meta: return held & Qt::MetaModifier;
    default: return false;
    }
}
