#pragma once

#include <QString>

// Where the upgrade service reads and writes.
struct UpgraderPlaces
{
    QString common;     // the planner drops installers below it
    QString service;    // written by the service alone
    QString signerFile; // see TrustedSigner
    QString units;      // the folder of systemd's units
    QString rules;      // the folder of polkit's rules
    QString program;    // what the unit starts

    // Returns the places that were fixed at build time. No setting or variable may point the service elsewhere.
    static UpgraderPlaces Configured();
};
