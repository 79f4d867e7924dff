#pragma once

#include "platform/signature/TrustedSigner.h"
#include "platform/signature/UpgradeOutcome.h"

#include <QCoreApplication>
#include <QStandardPaths>

// Where an upgrade finds and leaves its files. Tests bring their own.
struct CUpgradePlaces
{
    // The folder for installers that the web service sent.
    QString downloads = QStandardPaths::writableLocation(QStandardPaths::DownloadLocation) + QStringLiteral("/Zenta");
    // The folder that is shared with the upgrade service, and the file in which that service reports its outcome.
    QString common = CommonFolder();
    QString outcome = UpgradeOutcome::Path();
    QString signer = TrustedSigner::File();
    // The program that is started after the upgrade, and the milliseconds between two attempts to start it.
    QString program = QCoreApplication::applicationFilePath();
    int restartInterval = 5000;
    // In milliseconds: how often the upgrade service is checked, how long it may take to free the drop path, and how
    // long it may be stopped before a dropped installer is given up.
    int serviceInterval = 250;
    int clearingPatience = 60000;
    int stoppedPatience = 10000;

    QString GetDropPath() const { return UpgradeOutcome::DropPath(common); }
};
