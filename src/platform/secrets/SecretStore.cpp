#include "platform/secrets/SecretStore.h"

#include <QFile>
#include <QSettings>

namespace {

const QString InKeyStore = QStringLiteral("KeyStore");
const QString InSettings = QStringLiteral("Settings");

QString NoteOf(const QString& name)
{
    return name + QLatin1String("Place");
}

} // namespace

bool SecretStore::WriteNote(const QString& name, const QString& place)
{
    m_settings.remove(name);
    m_settings.setValue(NoteOf(name), place);
    m_settings.sync();
    return m_settings.status() == QSettings::NoError
        && QFile::setPermissions(m_settings.fileName(), QFile::ReadOwner | QFile::WriteOwner);
}

bool SecretStore::Store(const QString& name, const QByteArray& secret)
{
    if (m_keyStore.Write(name, secret))
        return WriteNote(name, InKeyStore);
    // The note goes first, so that the file is private before the secret is in it.
    if (!WriteNote(name, InSettings))
        return false;
    m_settings.setValue(name, secret);
    m_settings.sync();
    return m_settings.status() == QSettings::NoError;
}

QByteArray SecretStore::Read(const QString& name) const
{
    const QString place = m_settings.value(NoteOf(name)).toString();
    QByteArray secret;
    if (place == InSettings)
        secret = m_settings.value(name).toByteArray();
    else if (place == InKeyStore && !m_keyStore.Read(name, secret))
        secret = QByteArray();
    return secret;
}

void SecretStore::Remove(const QString& name)
{
    m_settings.remove(name);
    m_settings.remove(NoteOf(name));
    m_settings.sync();
    m_keyStore.Remove(name);
}
