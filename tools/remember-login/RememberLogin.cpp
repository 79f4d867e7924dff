#include "remember-login/RememberLogin.h"

#include "platform/secrets/KeyStore.h"
#include "platform/secrets/SecretStore.h"

#include <QSettings>

namespace {

class NoKeyStore : public KeyStore
{
public:
    bool Write(const QString&, const QByteArray&) override { return false; }
    bool Read(const QString&, QByteArray&) override { return false; }
    bool Remove(const QString&) override { return false; }
};

} // namespace

bool RememberLogin(const QString& settingsPath, const CLoginData& login)
{
    QSettings settings(settingsPath, QSettings::IniFormat);
    NoKeyStore keyStore;
    return SecretStore(settings, keyStore).Store(QStringLiteral("Login"), CLoginRecord::Write(login));
}
