#pragma once

#include <QByteArray>
#include <QString>

// Deciphers replies that the web service enciphered with CTEA, under the key "key.library" of the deployment settings.
// The functions return false for a missing or wrong key and for damaged or unreadable data.
namespace LibraryCipher {

// Returns null when the settings hold no key.
QByteArray AssembleLibraryKey();

bool DecipherFile(const QString& source, const QString& target);
bool DecipherBytes(const QByteArray& source, QByteArray& target);

} // namespace LibraryCipher
