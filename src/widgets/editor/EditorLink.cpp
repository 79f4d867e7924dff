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

// Returns the path of the editor named in the user's settings, or else of the default editor; empty when it isn't
// installed.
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
    // The path must be absolute, because the editor starts in its own folder.
    QStringList arguments{QFileInfo(document).absoluteFilePath()};
    if (!command.isEmpty())
        arguments.prepend(ToArgument(command));
    return QProcess::startDetached(program, arguments, QFileInfo(program).path());
}
