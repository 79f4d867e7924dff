#include "base/system/CCreateProcess.h"

#include "base/core/UserHooks.h"
#include "platform/files/LocalPath.h"

#include <QProcess>
#include <QThread>

CCreateProcess::CCreateProcess() = default;
CCreateProcess::~CCreateProcess() = default;

bool CCreateProcess::SetStandardInputFile(const QString& path)
{
    m_standardInputFile = ToLocalPath(path);
    return true;
}

bool CCreateProcess::SetStandardOutputFile(const QString& path)
{
    m_standardOutputFile = ToLocalPath(path);
    return true;
}

bool CCreateProcess::Start(const QString& program, const QString& arguments, const QString& workingDirectory)
{
    m_process = std::make_unique<QProcess>();
    m_process->setWorkingDirectory(ToLocalPath(workingDirectory));
    if (!m_standardInputFile.isEmpty())
        m_process->setStandardInputFile(m_standardInputFile);
    if (!m_standardOutputFile.isEmpty())
        m_process->setStandardOutputFile(m_standardOutputFile, QIODevice::Truncate);
    if (m_mergesErrors)
        m_process->setProcessChannelMode(QProcess::MergedChannels);

    QStringList list;
    BuildArgumentList(arguments, list);
    m_process->start(ToLocalPath(program), list, QIODevice::ReadWrite);
    return m_process->waitForStarted();
}

bool CCreateProcess::StartDetached(const QString& program, const QString& arguments, const QString& workingDirectory)
{
    QStringList list;
    BuildArgumentList(arguments, list);
    return QProcess::startDetached(ToLocalPath(program), list, ToLocalPath(workingDirectory), &m_processId);
}

bool CCreateProcess::IsOnProcessThread() const
{
    return !m_process || m_process->thread() == QThread::currentThread();
}

bool CCreateProcess::WaitForReadyRead(int msecs)
{
    Q_ASSERT(IsOnProcessThread());
    return m_process && m_process->waitForReadyRead(msecs);
}

int CCreateProcess::WaitForFinished(int msecs)
{
    Q_ASSERT(IsOnProcessThread());
    if (m_process) {
        m_process->waitForFinished(msecs);
        m_exitCode = m_process->exitCode();
    }
    return 1;
}

QByteArray CCreateProcess::TakeOutput()
{
    Q_ASSERT(IsOnProcessThread());
    return m_process ? m_process->readAllStandardOutput() : QByteArray();
}

bool CCreateProcess::ShellOpen(const QString& document)
{
    QUrl url(document, QUrl::TolerantMode);
    // What looks like a scheme of one letter is the drive letter of a path, as in "C:".
    if (url.scheme().size() <= 1)
        url = QUrl::fromLocalFile(ToLocalPath(document));
    return UserHooks::Open(url);
}

void CCreateProcess::BuildArgumentList(const QString& commandLine, QStringList& list)
{
    QString argument;
    bool isQuoted = false;
    const auto end = [&] {
        list.append(argument);
        argument = QString();
    };
    for (const QChar character : commandLine) {
        const bool isQuote = character == '"';
        if (!isQuote && (isQuoted || character != ' ')) {
            argument.append(character);
            continue;
        }
        if (isQuoted || !argument.isEmpty())
            end();
        if (isQuote)
            isQuoted = !isQuoted;
    }
    if (!argument.isEmpty())
        end();
}
