#pragma once

#include <QString>

// Whether a file can be trusted. "Others" are all accounts but root and the one that runs
// this process. What can't be examined isn't trusted.

// The open file or folder belongs to one of the others.
bool BelongsToOthers(int descriptor);

// It belongs to one of the others, or its mode lets them write.
bool OthersMayWrite(int descriptor);

// The file itself or a folder above it, through which others could put another file in its
// place; empty when there is none. `path` is absolute and leads through no link.
QString FindWhereOthersMayReplace(const QString& path);
