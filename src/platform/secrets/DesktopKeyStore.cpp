#include "platform/secrets/DesktopKeyStore.h"

#include <QEventLoop>
#include <QTimer>

#include <qt5keychain/keychain.h>

namespace {

constexpr QLatin1String Service("Zenta Zadeve");

} // namespace

bool DesktopKeyStore::Run(QKeychain::Job* job, const QString& name, const std::function<bool()>& hasSucceeded) const
{
    bool result = false;
    QEventLoop loop;
    // The job deletes itself when it ends, also after nobody waits for it any more.
    QObject::connect(job, &QKeychain::Job::finished, &loop, [&] {
        result = hasSucceeded();
        loop.quit();
    });
    QTimer::singleShot(m_patienceMs, &loop, &QEventLoop::quit);
    job->setKey(name);
    job->start();
    loop.exec(QEventLoop::ExcludeUserInputEvents);
    return result;
}

bool DesktopKeyStore::Write(const QString& name, const QByteArray& secret)
{
    auto* const job = new QKeychain::WritePasswordJob(Service);
    job->setBinaryData(secret);
    m_isGivenUp[name] = false;
    QObject::connect(job, &QKeychain::Job::finished, &m_receiver, [this, name] { TakeBackLateWrite(name); });
    const bool isWritten = Run(job, name, [job] { return job->error() == QKeychain::NoError; });
    m_isGivenUp[name] = !isWritten;
    return isWritten;
}

// Removes a secret that arrived after Write gave up, since the caller has put it elsewhere by now. Jobs run in the
// order in which they were started, so nothing is removed while a newer write is pending: it would be undone.
void DesktopKeyStore::TakeBackLateWrite(const QString& name)
{
    if (!m_isGivenUp.value(name))
        return;
    auto* const job = new QKeychain::DeletePasswordJob(Service);
    job->setKey(name);
    job->start();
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
