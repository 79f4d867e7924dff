#pragma once

#include "upgrader/UpgraderPlaces.h"

#include <QStringList>

// The upgrade service. Without an argument it handles the dropped installer, if there is
// one, and ends; the switch "Service" registers it with the system instead.
class CZentaUpgraderModule
{
public:
    explicit CZentaUpgraderModule(const UpgraderPlaces& places);

    // The program's exit code: 0 after every pass, whatever became of the installer, and
    // after a registration that succeeded. What went wrong is told on standard error.
    int Main(const QStringList& arguments) const;

private:
    bool Register() const;
    bool MakeDropFolder() const;
    bool WriteUnit(const QString& program) const;
    bool GrantServiceStartStop() const;

    UpgraderPlaces places;
};
