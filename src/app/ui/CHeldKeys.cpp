#include "app/ui/CHeldKeys.h"

#include "widgets/desktop/CursorInText.h"

#include <QCoreApplication>
#include <QKeyEvent>

namespace {

// False for a key that presses something where the focus is.
bool MayRepeat(int key)
{
    switch (key) {
    case Qt::Key_Space: return IsCursorInText();
    case Qt::Key_Return:
    case Qt::Key_Enter: return IsCursorInText(Qt::ImhMultiLine);
    case Qt::Key_Escape:
    case Qt::Key_Back: return false;
    default: return true;
    }
}

} // namespace

CHeldKeys::CHeldKeys()
{
    QCoreApplication::instance()->installEventFilter(this);
}

bool CHeldKeys::eventFilter(QObject* watched, QEvent* event)
{
    const QEvent::Type type = event->type();
    if (type != QEvent::ShortcutOverride && type != QEvent::KeyPress && type != QEvent::KeyRelease)
        return QObject::eventFilter(watched, event);
    const auto& key = static_cast<const QKeyEvent&>(*event);
    const bool isDropped = IsRepeated(key) && !MayRepeat(key.key());
    if (type == QEvent::KeyRelease) {
        m_releasedKey = key.nativeScanCode();
        m_releaseTime = key.timestamp();
    }
    // Qt looks for a shortcut unless the event is accepted.
    if (isDropped)
        event->accept();
    return isDropped;
}

// X tells of a repetition by a release and a press of the same moment. Qt takes them for a new press when it finds
// the first before the second has arrived. Events that a program makes up have no place on the keyboard.
bool CHeldKeys::IsRepeated(const QKeyEvent& event) const
{
    return event.isAutoRepeat()
           || (event.type() != QEvent::KeyRelease && event.nativeScanCode() != 0
               && event.nativeScanCode() == m_releasedKey && event.timestamp() == m_releaseTime);
}
