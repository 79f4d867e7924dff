#include "support/SampleSchool.h"

#include <QCoreApplication>
#include <QFile>

namespace {

constexpr int Patience = 20000;

} // namespace

SampleSchool::~SampleSchool()
{
    Stop();
    qunsetenv("ZENTA_DEPLOYMENT");
}

bool SampleSchool::Start()
{
    const QString settings = m_folder.filePath("deployment.conf");
    m_process.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    m_process.start(QCoreApplication::applicationDirPath() + "/sample-school",
        {"--state", m_folder.path(), "--write-settings", settings, "--until-stdin-closes"});
    qputenv("ZENTA_DEPLOYMENT", QFile::encodeName(settings));
    return m_process.waitForReadyRead(Patience) && m_process.readLine().startsWith("Listening on port ");
}

void SampleSchool::Stop()
{
    m_process.closeWriteChannel();
    m_process.waitForFinished(Patience);
}

bool SampleSchool::Command(const QByteArray& command)
{
    m_process.write(command + '\n');
    return m_process.waitForReadyRead(Patience) && m_process.readLine() == "ok\n";
}

QByteArray SampleSchool::ReadStateFile(const QString& name) const
{
    QFile file(m_folder.filePath(name));
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
}
