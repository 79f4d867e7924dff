#pragma once

#include <QByteArray>
#include <QString>

// What the service writes for others to read. Modes hold whatever the umask; failures
// are reported.
namespace ServiceFiles {

// One line on standard error, which the system's journal keeps.
void Report(const QString& message);

// Makes the folder when it is missing; only its owner may write there.
[[nodiscard]] bool MakeFolder(const QString& path);

// Replaces the file at once, so that no reader meets half of it.
[[nodiscard]] bool Write(const QString& path, const QByteArray& content);

} // namespace ServiceFiles
