#pragma once

#include <QString>

// Where the upgrade service reads and writes.
struct UpgraderPlaces
{
    QString common;     // The shared folder, below which the planner drops installers.
    QString service;    // The folder that only the service may write.
    QString signerFile; // The file that says who may sign installers; TrustedSigner reads it.
    QString units;      // The folder of systemd's units.
    QString rules;      // The folder of polkit's rules.
    QString program;    // The program that the unit starts.

    // Returns the places that were fixed at build time. No setting or variable may point the service elsewhere.
    static UpgraderPlaces Configured();
};
