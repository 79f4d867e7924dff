#pragma once

#include <QString>

// Makes the folder, with those that are missing above it, and keeps everybody but its
// owner out of it (mode 0700), also when it exists already. Whatever tells about pupils
// lies in such folders.
[[nodiscard]] bool MakePrivateFolder(const QString& path);

// The same for a file (mode 0600), which is made empty when it is missing.
[[nodiscard]] bool MakePrivateFile(const QString& path);

// A private folder for temporary files; null when there is none. It outlives the program,
// so whoever leaves a file there removes it.
QString TemporaryFolder();

// Removes what a program that was killed left in that folder. Files of the last day stay, since
// another planner of this user may still need them.
void RemoveOldTemporaryFiles();
void RemoveAllTemporaryFiles();
