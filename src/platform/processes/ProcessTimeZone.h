#pragma once

// Keeps the time zone that the computer has now for the rest of the process's life, unless the environment names one.
// Otherwise the C library and Qt look for a new zone in the file system at every conversion of a local time, which are
// thousands for a single screen. Call it before any thread starts.
void KeepTimeZone();
