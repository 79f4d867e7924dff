#include "platform/secrets/SecretStore.h"

#include "platform/files/PrivateFolder.h"

#include <QSettings>

namespace {

constexpr QLatin1String InKeyStore("KeyStore");
constexpr QLatin1String InSettings("Settings");

QString NoteOf(const QString& name)
{
    return name + QLatin1String("Place");
}

} // namespace

bool SecretStore::Flush()
{
    // A settings object keeps its first error for ever. A new one shares the unwritten changes.
    QSettings file(m_settings.fileName(), m_settings.format());
    file.sync();
    return file.status() == QSettings::NoError;
}

bool SecretStore::WriteNote(const QString& name, const QString& place)
{
    m_settings.remove(name);
    m_settings.setValue(NoteOf(name), place);
    return Flush() && MakePrivateFile(m_settings.fileName());
}

bool SecretStore::Store(const QString& name, const QByteArray& secret)
{
    if (m_keyStore.Write(name, secret))
        return WriteNote(name, InKeyStore);
    // The note goes first, so that the file is private before the secret is in it.
    if (!WriteNote(name, InSettings))
        return false;
    m_settings.setValue(name, secret);
    return Flush();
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

bool SecretStore::IsInKeyStore(const QString& name) const
{
    return m_settings.value(NoteOf(name)).toString() == InKeyStore;
}

bool SecretStore::Remove(const QString& name)
{
    const bool isInKeyStore = IsInKeyStore(name);
    m_settings.remove(name);
    m_settings.remove(NoteOf(name));
    const bool isGone = Flush();
    // Without its note the secret counts as gone, but it still lies on the computer. The key store is asked in any
    // case, since it may hold a late write.
    if (!m_keyStore.Remove(name) && isInKeyStore)
        qWarning("%s couldn't be removed from the desktop's key store.", qPrintable(name));
    return isGone;
}
