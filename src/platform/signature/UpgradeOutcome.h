#pragma once

#include "platform/folders/MachineFolders.h"

#include <QByteArray>
#include <QString>

#include <optional>

enum class UpgradeResult { Installed, Refused, Failed };

// Tells what became of an installer that the planner dropped for the upgrade service. The service writes it before it
// removes the dropped file, and the planner knows by the hash that the outcome is about its own file.
struct UpgradeOutcome
{
    UpgradeResult result = UpgradeResult::Failed;
    QByteArray hash; // SHA-256 of the dropped file, lower-case hex

    // Returns the path at which the planner drops an installer for the service.
    static QString DropPath(const QString& commonFolder = CommonFolder());

    // Returns the path at which the service leaves the outcome. Other accounts may only read there.
    static QString Path(const QString& serviceFolder = ServiceFolder());

    // Returns nothing when there is no outcome yet.
    static std::optional<UpgradeOutcome> Read(const QString& path = Path());

    QByteArray ToText() const;
};
