#pragma once

#include "base/strings/QCString.h"

// Paths for temporary files, either in the user's private temporary folder or in a folder of the caller's choice.

// Returns the private folder with a separator at its end; an empty text when the folder can't be created.
QCString GetTempDirectory();
// Stores GetTempDirectory() in path and returns its length.
int GetTempPathInto(QString& path);

// When unique is 0, these create an empty file that nobody else can read, which the caller must remove. Otherwise
// unique becomes part of the name and no file is created. Only the first three characters of prefix are used.
bool GetTempFileNameIn(const QCString& directory, QString& path, const QCString& prefix, unsigned unique = 0);
bool GetTempFileNameInTemp(QString& path, const QCString& prefix, unsigned unique = 0);
