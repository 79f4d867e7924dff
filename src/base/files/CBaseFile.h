#pragma once

#include "base/files/QcFile.h"

// The device under a buffered text file.
class CBaseFile : public QcFile
{
};
