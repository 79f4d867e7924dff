#pragma once

#include <QByteArray>
#include <QString>

// Writes the service's files for others to read, and runs programs. File modes are set whatever the umask is, and every
// failure is reported.
namespace ServiceFiles {

// Writes one line to standard error, which the system's journal keeps.
void Report(const QString& message);

// Makes the folder when it is missing; only its owner may write there.
[[nodiscard]] bool MakeFolder(const QString& path);

// Replaces the file at once, so that no reader meets half of it.
[[nodiscard]] bool Write(const QString& path, const QByteArray& content);

// Runs the program without input and waits for it. True when it ends with code 0; otherwise
// what it wrote is reported too.
[[nodiscard]] bool RunProgram(const QString& program, const QString& arguments);

} // namespace ServiceFiles
