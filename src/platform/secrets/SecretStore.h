#pragma once

#include "platform/secrets/KeyStore.h"

class QSettings;

// Keeps a secret in the key store, or in the settings file when the key store doesn't
// take it; nobody else can read that file then. The settings note the place under the
// secret's name with "Place" behind it: without that note there is no secret, whatever
// the key store holds. GUI thread; settings and key store outlive it.
class SecretStore
{
public:
    SecretStore(QSettings& settings, KeyStore& keyStore) : m_settings(settings), m_keyStore(keyStore) {}

    // False when neither place takes the secret.
    [[nodiscard]] bool Store(const QString& name, const QByteArray& secret);
    // Null when there is none, or nobody gives it.
    QByteArray Read(const QString& name) const;
    // The note says so, whether or not the key store gives the secret at the moment.
    bool IsInKeyStore(const QString& name) const;
    // False when the note is still in the settings file, so that the next start finds the secret.
    [[nodiscard]] bool Remove(const QString& name);

private:
    bool Flush();
    bool WriteNote(const QString& name, const QString& place);

    QSettings& m_settings;
    KeyStore& m_keyStore;
};
