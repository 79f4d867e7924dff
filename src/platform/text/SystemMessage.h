#pragma once

#include <QString>

// The system's description of an errno code; null for a code that it doesn't know.
QString SystemMessage(unsigned code);
