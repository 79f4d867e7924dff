#pragma once

#include "platform/secrets/KeyStore.h"

#include <functional>

namespace QKeychain {
class Job;
}

// The key store of the user's desktop. A call gives up after two seconds; what it asked
// for may still happen later. Screens go on painting meanwhile but take no input.
class DesktopKeyStore : public KeyStore
{
public:
    bool Write(const QString& name, const QByteArray& secret) override;
    bool Read(const QString& name, QByteArray& secret) override;
    bool Remove(const QString& name) override;

private:
    static bool Run(QKeychain::Job* job, const QString& name, const std::function<bool()>& hasSucceeded);
};
