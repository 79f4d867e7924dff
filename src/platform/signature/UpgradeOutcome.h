#pragma once

#include "platform/folders/MachineFolders.h"

#include <QByteArray>
#include <QString>

#include <optional>

enum class UpgradeResult { Installed, Refused, Failed };

// What became of a dropped installer. The upgrade service writes it before the dropped
// file goes; whoever dropped the file knows by the hash that the outcome is its own.
struct UpgradeOutcome
{
    UpgradeResult result = UpgradeResult::Failed;
    QByteArray hash;  // SHA-256 of the dropped file, lower-case hex

    // Where the planner drops an installer for the service.
    static QString DropPath(const QString& commonFolder = CommonFolder());

    // Where the service leaves the outcome; others may only read there.
    static QString Path(const QString& serviceFolder = ServiceFolder());

    // Nothing when there is no outcome yet.
    static std::optional<UpgradeOutcome> Read(const QString& path = Path());

    QByteArray ToText() const;
};
