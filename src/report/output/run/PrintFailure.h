#pragma once

#include <functional>

// Runs one step of a print command, on the GUI thread or the formatter's. Returns false when the step threw; the user
// is then told why, unless the exception was a CUserException.
bool RunPrintStep(const std::function<void()>& step);
