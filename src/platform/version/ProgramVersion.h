#pragma once

#include <QString>

// The version that the build gave to every program of the system, like "1.0.0.0".
QString ProgramVersion();
