#include "upgrader/ServiceFiles.h"

#include "base/system/CCreateProcess.h"
#include "platform/files/CommitFile.h"

#include <QDir>
#include <QFileInfo>
#include <QProcess>

#include <cstdio>

namespace {

constexpr QFile::Permissions ReadableFile = QFile::ReadOwner | QFile::WriteOwner | QFile::ReadGroup | QFile::ReadOther;
constexpr QFile::Permissions ReadableFolder = ReadableFile | QFile::ExeOwner | QFile::ExeGroup | QFile::ExeOther;

} // namespace

void ServiceFiles::Report(const QString& message)
{
    std::fprintf(stderr, "%s\n", qUtf8Printable(message));
}

bool ServiceFiles::MakeFolder(const QString& path)
{
    if (QFileInfo(path).isDir())
        return true;
    const bool made = QDir().mkpath(path) && QFile::setPermissions(path, ReadableFolder);
    if (!made)
        Report(QStringLiteral("The folder %1 can't be made").arg(path));
    return made;
}

bool ServiceFiles::Write(const QString& path, const QByteArray& content)
{
    if (!MakeFolder(QFileInfo(path).path()))
        return false;
    QSaveFile file(path);
    const bool written = file.open(QIODevice::WriteOnly) && file.write(content) == content.size()
                         && file.setPermissions(ReadableFile) && CommitFile(file);
    if (!written)
        Report(QStringLiteral("%1 can't be written: %2").arg(path, file.errorString()));
    return written;
}

bool ServiceFiles::RunProgram(const QString& program, const QString& arguments)
{
    CCreateProcess process;
    // Nobody is there to answer a question.
    process.SetStandardInputFile(QProcess::nullDevice());
    process.MergeErrorsIntoOutput();
    if (!process.Start(program, arguments, QString())) {
        Report(QStringLiteral("%1 can't be started").arg(program));
        return false;
    }
    process.WaitForFinished(-1);
    if (process.GetExitCode() == 0)
        return true;
    if (const QByteArray output = process.TakeOutput().trimmed(); !output.isEmpty())
        Report(QString::fromUtf8(output));
    Report(QStringLiteral("%1 %2 ended with code %3").arg(program, arguments, QString::number(process.GetExitCode())));
    return false;
}
