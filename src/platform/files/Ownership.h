#pragma once

#include <QString>

// These functions tell whether a file can be trusted. "Others" are all accounts but root and the one that runs this
// process. A file that can't be examined isn't trusted.

// True when the open file or folder belongs to one of the others.
bool BelongsToOthers(int descriptor);

// True when the open file or folder belongs to one of the others, or its mode lets them write.
bool OthersMayWrite(int descriptor);

// Returns the file itself, or a folder above it, through which others could put another file in its place; the result
// is empty when there is none. `path` must be absolute and free of links.
QString FindWhereOthersMayReplace(const QString& path);
