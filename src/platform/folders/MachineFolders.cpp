#include "platform/folders/MachineFolders.h"

QString CommonFolder()
{
    return QStringLiteral(ZN_COMMON_FOLDER);
}

QString ConfigFolder()
{
    return QStringLiteral(ZN_CONFIG_FOLDER);
}

QString ServiceFolder()
{
    return QStringLiteral(ZN_SERVICE_FOLDER);
}
