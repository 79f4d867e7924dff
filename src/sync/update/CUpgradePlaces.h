#pragma once

#include "platform/signature/TrustedSigner.h"
#include "platform/signature/UpgradeOutcome.h"

#include <QCoreApplication>
#include <QStandardPaths>

// Where an upgrade finds and leaves its files. Tests bring their own.
struct CUpgradePlaces
{
    // For installers that the service sent.
    QString downloads = QStandardPaths::writableLocation(QStandardPaths::DownloadLocation) + QStringLiteral("/Zenta");
    // For the upgrade service, and what became of it.
    QString common = CommonFolder();
    QString outcome = UpgradeOutcome::Path();
    QString signer = TrustedSigner::File();
    // What is started when the upgrade is done, and how long to wait when that fails.
    QString program = QCoreApplication::applicationFilePath();
    int restartInterval = 5000;
    // In milliseconds as well: how often the service is looked at, how long it may take to free
    // the drop path, and how long it may be stopped before a dropped file is given up.
    int serviceInterval = 250;
    int clearingPatience = 60000;
    int stoppedPatience = 10000;

    QString GetDropPath() const { return UpgradeOutcome::DropPath(common); }
};
