#pragma once

#include "base/strings/QCString.h"

// The system's message for an errno code; a text with the number when it has none.
QCString GetSystemErrorText(unsigned code);

// The same into a buffer, clipped and terminated. False, and the buffer untouched,
// when the system has no message and size is 32 or less.
bool GetSystemErrorText(unsigned code, ZnChar* buffer, int size);

// Of this thread's last failed system call: ask before anything else runs.
QCString GetLastErrorText();
bool GetLastErrorText(ZnChar* buffer, int size);

QCString GetHResultText(int hr);
