#pragma once

#include "base/strings/QCString.h"

// Returns the system's message for an errno code, or a text with the number when the code is unknown.
QCString GetSystemErrorText(unsigned code);

// Copies that message into a buffer, clipped and terminated. Returns false and leaves the buffer untouched when the
// code is unknown and size is 32 or less.
bool GetSystemErrorText(unsigned code, ZnChar* buffer, int size);

// These return the message for errno, so call them right after the system call that failed.
QCString GetLastErrorText();
bool GetLastErrorText(ZnChar* buffer, int size);

QCString GetHResultText(int hr);
