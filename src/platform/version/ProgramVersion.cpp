#include "platform/version/ProgramVersion.h"

QString ProgramVersion()
{
    return QStringLiteral(ZN_VERSION);
}
