#pragma once

#include "upgrader/UpgraderPlaces.h"

#include <QStringList>

// The upgrade service. Without an argument it handles the dropped installer, if there is
// one, and ends; the switch "Service" registers it with the system instead.
class CZentaUpgraderModule
{
public:
    explicit CZentaUpgraderModule(const UpgraderPlaces& places);

    // Returns the program's exit code. That is 0 after handling an installer, whatever became of it, and after a
    // successful registration. Failures are reported on standard error.
    int Main(const QStringList& arguments) const;

private:
    bool Register() const;
    [[nodiscard]] bool MakeDropFolder() const;
    [[nodiscard]] bool WriteUnit(const QString& program) const;
    bool GrantServiceStartStop() const;

    UpgraderPlaces places;
};
