#pragma once

#include <Qt>

// True when the key is Shift, Control, Alt or Meta and is held down now. A lock that is switched on doesn't count as
// held. Call it on the GUI thread.
bool IsKeyDown(Qt::Key key);
