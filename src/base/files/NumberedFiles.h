#pragma once

#include "platform/text/ZnChar.h"

// Removes name0, name1, ... from the folder, up to the first number without a file. A null
// folder means the user's private one for temporary files. A file that can't be removed stays.
void DeleteNumberedFiles(const ZnChar* folder, const ZnChar* name);
void DeleteNumberedFilesA(const char* folder, const char* name);
