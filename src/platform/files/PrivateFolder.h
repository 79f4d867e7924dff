#pragma once

#include <QString>

// Makes the folder, with those that are missing above it, and keeps everybody but its
// owner out of it (mode 0700), also when it exists already. Whatever tells about pupils
// lies in such folders.
[[nodiscard]] bool MakePrivateFolder(const QString& path);

// Makes a file private too (mode 0600). A missing file is created empty.
[[nodiscard]] bool MakePrivateFile(const QString& path);

// Returns a private folder for temporary files, or null when it can't be made. The folder outlives the program, so
// whoever puts a file there must remove it.
QString TemporaryFolder();
// Returns where that folder lies, also when it can't be made.
QString TemporaryFolderPath();

// Removes what a program that was killed left in that folder. Files of the last day stay, since
// another planner of this user may still need them.
void RemoveOldTemporaryFiles();
void RemoveAllTemporaryFiles();
