#include "internet/system/CCreateProcess.h"

#include "base/system/CCreateProcess.h"

bool ZnInternet::CCreateProcess::Start(const QString& commandLine)
{
    QStringList arguments;
    ::CCreateProcess::BuildArgumentList(commandLine, arguments);
    const QString program = arguments.isEmpty() ? QString() : arguments.takeFirst();
    if (!m_environment.isEmpty())
        m_process.setProcessEnvironment(m_environment);
    m_process.setProcessChannelMode(m_capturesOutput ? QProcess::MergedChannels : QProcess::ForwardedChannels);
    m_process.start(program, arguments);
    const bool isStarted = m_process.waitForStarted();
    m_lastError = isStarted ? QString() : m_process.errorString();
    return isStarted;
}

bool ZnInternet::CCreateProcess::WaitForFinished(int msecs)
{
    return m_process.state() == QProcess::NotRunning || m_process.waitForFinished(msecs);
}
