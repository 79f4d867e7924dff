#include "widgets/desktop/CursorInText.h"

#include "base/core/IsGuiThread.h"

#include <QGuiApplication>
#include <QInputMethodQueryEvent>

bool IsCursorInText(Qt::InputMethodHints hints)
{
    Q_ASSERT(IsGuiThread());
    QObject* const focused = QGuiApplication::focusObject();
    QInputMethodQueryEvent query(Qt::ImEnabled | Qt::ImHints);
    return focused && QCoreApplication::sendEvent(focused, &query) && query.value(Qt::ImEnabled).toBool()
           && (query.value(Qt::ImHints).toInt() & hints) == hints;
}
