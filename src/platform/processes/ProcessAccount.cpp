#include "platform/processes/ProcessAccount.h"

#include <QFileInfo>

QString ProcessAccountName()
{
    // Unlike $USER, the owner of the process's own folder is also known to a service without an environment.
    return QFileInfo(QStringLiteral("/proc/self")).owner();
}
