#include "upgrader/UpgraderPlaces.h"

#include "platform/folders/MachineFolders.h"
#include "platform/signature/TrustedSigner.h"

#include <QCoreApplication>

UpgraderPlaces UpgraderPlaces::Configured()
{
    return {CommonFolder(), ServiceFolder(), TrustedSigner::File(), QStringLiteral(ZN_UNIT_FOLDER),
        QStringLiteral(ZN_RULE_FOLDER), QCoreApplication::applicationFilePath()};
}
