#pragma once

#include <functional>

// Runs the work on the GUI thread and returns when it is done; an exception is rethrown to the caller. It may be called
// on any thread, provided that the GUI thread is processing events, as it does while it waits for pages.
void RunOnGuiThread(const std::function<void()>& work);
