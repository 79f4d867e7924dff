#pragma once

#include <cstdint>

// Shared locks on ranges of open files. A lock belongs to the open file, not to the
// process: two opens of one file within a program keep each other out as well.

// Waits until the range is free. An empty range is free.
[[nodiscard]] bool LockFileRange(int descriptor, std::uint64_t offset, std::uint64_t count);
bool UnlockFileRange(int descriptor, std::uint64_t offset, std::uint64_t count);

// Opens the file for reading and writing, creating it when it is missing, and returns its descriptor or -1. With
// `exclusive`, nobody else can open it through this function until it is closed.
int OpenLockedFile(const char* path, bool exclusive);
void CloseLockedFile(int descriptor);
