#include "widgets/editor/EditorLink.h"

#include "base/system/CRegistrySettings.h"
#include "platform/files/LocalPath.h"
#include "widgets/editor/CProcessCommunicator.h"

#include <QCoreApplication>
#include <QFileInfo>
#include <QProcess>
#include <QStandardPaths>

namespace {

const QString EditorName = QStringLiteral("ZentaEdit");

QString ToArgument(const QString& command)
{
    return command.isEmpty() ? QString() : '-' + command;
}

// What the user's settings name, else the program of that name that is installed.
QString FindEditor()
{
    CRegistrySettings settings;
    QString program;
    if (settings.Open(QStringLiteral("Zenta"), QStringLiteral("Zadeve")) != CRegistrySettings::Succeeded
        || settings.ReadString(EditorName, program) != CRegistrySettings::Succeeded)
        program = EditorName;
    if (program.isEmpty())
        return {};
    const QString beside = QStandardPaths::findExecutable(program, {QCoreApplication::applicationDirPath()});
    return beside.isEmpty() ? QStandardPaths::findExecutable(program) : beside;
}

} // namespace

bool OpenInEditor(const QString& path, const QString& command)
{
    return SendToEditor(path, command) || StartEditor(path, command);
}

bool SendToEditor(const QString& path, const QString& command)
{
    CProcessCommunicator editor;
    return editor.Attach(EditorName, path) && editor.SendMessage(ToArgument(command));
}

bool StartEditor(const QString& path, const QString& command)
{
    const QString program = FindEditor();
    const QString document = ToLocalPath(path);
    if (program.isEmpty() || !QFileInfo(document).isFile())
        return false;
    // The editor starts in a folder of its own.
    QStringList arguments{QFileInfo(document).absoluteFilePath()};
    if (!command.isEmpty())
        arguments.prepend(ToArgument(command));
    return QProcess::startDetached(program, arguments, QFileInfo(program).path());
}
