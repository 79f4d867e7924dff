#pragma once

// True when an application object exists and the caller runs on its thread.
bool IsGuiThread();
