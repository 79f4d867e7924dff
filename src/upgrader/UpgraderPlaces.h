#pragma once

#include <QString>

// Where the upgrade service reads and writes.
struct UpgraderPlaces
{
    QString common;      // the planner drops installers below it
    QString service;     // written by the service alone
    QString signerFile;  // see TrustedSigner
    QString units;       // systemd's
    QString rules;       // polkit's
    QString program;     // what the unit starts

    // As the programs were built. Nothing else may point the service elsewhere.
    static UpgraderPlaces Configured();
};
