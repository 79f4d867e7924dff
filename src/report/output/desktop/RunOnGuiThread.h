#pragma once

#include <functional>

// Runs the work on the GUI thread and returns when it is done; what it throws is thrown
// to the caller. Any thread. The GUI thread must be processing events, as it does while
// it waits for pages.
void RunOnGuiThread(const std::function<void()>& work);
