#pragma once

#include <Qt>

#include <memory>

class QMimeData;

// Drags the data from the window that has the focus, and waits for the drop. Returns IgnoreAction when no target
// accepted the data.
Qt::DropAction StartDrag(std::unique_ptr<QMimeData> data, Qt::DropActions actions);
