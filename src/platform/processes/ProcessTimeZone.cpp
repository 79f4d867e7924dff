#include "platform/processes/ProcessTimeZone.h"

#include <QFile>

void KeepTimeZone()
{
    const QString file = QFile::symLinkTarget(QStringLiteral("/etc/localtime"));
    const QString folder = QStringLiteral("/zoneinfo/");
    const int found = file.indexOf(folder);
    if (found >= 0 && !qEnvironmentVariableIsSet("TZ"))
        qputenv("TZ", QFile::encodeName(file.mid(found + folder.size())));
}
