#pragma once

#include <functional>

// Does a step of a print command, on either thread. False when it threw; the user is told why,
// unless it was a CUserException.
bool RunPrintStep(const std::function<void()>& step);
