#pragma once

#include "platform/secrets/KeyStore.h"

class QSettings;

// Keeps a secret in the key store or, when that fails, in the settings file, which no other account can read. A note in
// the settings, under the secret's name followed by "Place", tells which of the two has it. Without that note there is
// no secret, whatever the key store holds. GUI thread; the settings and the key store must outlive this object.
class SecretStore
{
public:
    SecretStore(QSettings& settings, KeyStore& keyStore) : m_settings(settings), m_keyStore(keyStore) {}

    // Returns false when the secret or its note couldn't be stored.
    [[nodiscard]] bool Store(const QString& name, const QByteArray& secret);
    // Returns null when there is no such secret or the key store doesn't give it.
    QByteArray Read(const QString& name) const;
    // True when the note names the key store, whether or not the key store answers at the moment.
    bool IsInKeyStore(const QString& name) const;
    // Returns false when the note couldn't be removed from the settings file, so that the next start still finds it.
    [[nodiscard]] bool Remove(const QString& name);

private:
    [[nodiscard]] bool Flush();
    [[nodiscard]] bool WriteNote(const QString& name, const QString& place);

    QSettings& m_settings;
    KeyStore& m_keyStore;
};
