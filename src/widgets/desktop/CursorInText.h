#pragma once

#include <Qt>

// True when the keys go into a text. With hints, they must go into one that has all of these. GUI thread.
bool IsCursorInText(Qt::InputMethodHints hints = Qt::ImhNone);
