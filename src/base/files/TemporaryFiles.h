#pragma once

#include "base/strings/QCString.h"

// Names in the user's private folder for temporary files, or in a folder of the caller's.

// With a separator at its end; empty when the folder can't be made.
QCString GetTempDirectory();
// The same; returns the length.
int GetTempPathInto(QString& path);

// With unique 0 a new, empty file is made that nobody else can read; otherwise unique
// becomes part of the name and no file is touched. The first three characters of prefix
// count. The caller removes the file.
bool GetTempFileNameIn(const QCString& directory, QString& path, const QCString& prefix, unsigned unique = 0);
bool GetTempFileNameInTemp(QString& path, const QCString& prefix, unsigned unique = 0);
