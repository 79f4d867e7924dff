#pragma once

#include "platform/signature/UpgradeOutcome.h"
#include "upgrader/UpgraderPlaces.h"

#include <optional>

// One pass of the service: takes the dropped installer, runs it when it is ours, and
// removes it. Only a copy that nobody else can write is checked and run, so what happens
// at the drop path meanwhile changes nothing.
class PendingSetup
{
public:
    explicit PendingSetup(const UpgraderPlaces& places);

    // Returns when the installer has ended. Nothing when none was dropped.
    std::optional<UpgradeOutcome> Run() const;

private:
    // Copies the dropped file to `installer` and goes on with the copy alone.
    UpgradeOutcome Handle(const QString& installer) const;
    bool IsTrusted(const QString& installer) const;

    UpgraderPlaces places;
    QString dropPath;
};
