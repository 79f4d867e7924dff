#pragma once

#include <QByteArray>
#include <QString>

// Deciphers replies that the web service enciphered for this library: a stream of the base
// library's cipher under a key of the deployment settings. False for a missing or wrong key
// and for damaged or unreadable data.
namespace LibraryCipher {

// Null when the settings hold none.
QByteArray AssembleLibraryKey();

bool DecipherFile(const QString& source, const QString& target);
bool DecipherBytes(const QByteArray& source, QByteArray& target);

} // namespace LibraryCipher
