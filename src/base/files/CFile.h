#pragma once

#include "base/files/QcFile.h"

class CFile : public QcFile
{
};
