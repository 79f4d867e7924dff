#pragma once

#include <Qt>

// Whether Shift, Control, Alt or Meta is held down now; false for any other key. A lock
// that is on isn't held. GUI thread.
bool IsKeyDown(Qt::Key key);
