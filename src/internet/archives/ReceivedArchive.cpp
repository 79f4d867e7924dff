#include "internet/archives/ReceivedArchive.h"

CHttpResult UnpackReceivedArchive(const QString&, const QString&, QStringList&)
{
    return CHttpResult::BadCabinet;
}
