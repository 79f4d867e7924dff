#pragma once

#include "internet/CHttp.h"
#include "internet/request/CHttpPostFile.h"

#include <vector>

// Packs the files of a request, under their send names, into one archive of the mode's kind.
CHttpResult PackPostedFiles(CHttp::SendMode mode, const QString& archivePath, const std::vector<CHttpPostFile>& files);
