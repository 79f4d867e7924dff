#pragma once

#include "base/files/QcFile.h"

// A plain file of bytes. It adds nothing to QcFile.
class CFile : public QcFile
{
};
