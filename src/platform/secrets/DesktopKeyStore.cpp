#include "platform/secrets/DesktopKeyStore.h"

#include <QEventLoop>
#include <QTimer>

#include <qt5keychain/keychain.h>

namespace {

constexpr int PatienceMs = 2000;
const QString Service = QStringLiteral("Zenta Zadeve");

} // namespace

bool DesktopKeyStore::Run(QKeychain::Job* job, const QString& name, const std::function<bool()>& hasSucceeded)
{
    bool result = false;
    QEventLoop loop;
    // The job deletes itself when it ends, also after nobody waits for it any more.
    QObject::connect(job, &QKeychain::Job::finished, &loop, [&] {
        result = hasSucceeded();
        loop.quit();
    });
    QTimer::singleShot(PatienceMs, &loop, &QEventLoop::quit);
    job->setKey(name);
    job->start();
    loop.exec(QEventLoop::ExcludeUserInputEvents);
    return result;
}

bool DesktopKeyStore::Write(const QString& name, const QByteArray& secret)
{
    auto* const job = new QKeychain::WritePasswordJob(Service);
    job->setBinaryData(secret);
    return Run(job, name, [job] { return job->error() == QKeychain::NoError; });
}

bool DesktopKeyStore::Read(const QString& name, QByteArray& secret)
{
    auto* const job = new QKeychain::ReadPasswordJob(Service);
    return Run(job, name, [job, &secret] {
        secret = job->binaryData();
        return job->error() == QKeychain::NoError;
    });
}

bool DesktopKeyStore::Remove(const QString& name)
{
    auto* const job = new QKeychain::DeletePasswordJob(Service);
    return Run(job, name,
        [job] { return job->error() == QKeychain::NoError || job->error() == QKeychain::EntryNotFound; });
}
