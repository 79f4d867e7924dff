#pragma once

#include "base/files/QcFile.h"

// The file that a CTextFile reads and writes through its buffer.
class CBaseFile : public QcFile
{
};
