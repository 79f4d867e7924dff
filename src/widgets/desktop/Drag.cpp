#include "widgets/desktop/Drag.h"

#include <QDrag>
#include <QGuiApplication>
#include <QMimeData>
#include <QWindow>

Qt::DropAction StartDrag(std::unique_ptr<QMimeData> data, Qt::DropActions actions)
{
    // Qt deletes the drag when it has ended.
    auto* drag = new QDrag(QGuiApplication::focusWindow());
    drag->setMimeData(data.release());
    return drag->exec(actions);
}
