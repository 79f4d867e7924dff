#include "internet/archives/PostArchive.h"

CHttpResult PackPostedFiles(CHttp::SendMode, const QString&, const std::vector<CHttpPostFile>&)
{
    return CHttpResult::UnknownMode;
}
