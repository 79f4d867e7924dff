#pragma once

#include "platform/secrets/KeyStore.h"

#include <QHash>
#include <QObject>

#include <functional>

namespace QKeychain {
class Job;
}

// The key store of the user's desktop. A call gives up after `patienceMs`, for instance because the store is locked;
// what it asked for may still happen later. While a call waits, windows go on painting but take no input.
class DesktopKeyStore : public KeyStore
{
public:
    explicit DesktopKeyStore(int patienceMs = 2000) : m_patienceMs(patienceMs) {}

    [[nodiscard]] bool Write(const QString& name, const QByteArray& secret) override;
    bool Read(const QString& name, QByteArray& secret) override;
    [[nodiscard]] bool Remove(const QString& name) override;

private:
    bool Run(QKeychain::Job* job, const QString& name, const std::function<bool()>& hasSucceeded) const;
    void TakeBackLateWrite(const QString& name);

    const int m_patienceMs;
    // For each name, whether the last write was given up.
    QHash<QString, bool> m_isGivenUp;
    // Ends the connections to jobs that outlive this object.
    QObject m_receiver;
};
