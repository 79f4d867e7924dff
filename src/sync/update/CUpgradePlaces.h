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
    QString drop = UpgradeOutcome::DropPath();
    QString outcome = UpgradeOutcome::Path();
    QString signer = TrustedSigner::File();
    // What is started when the upgrade is done, and how long to wait when that fails.
    QString program = QCoreApplication::applicationFilePath();
    int restartInterval = 5000;
};
