#include "internet/transport/CHttpConnection.h"

#include "internet/transport/CHttpFile.h"
#include "internet/transport/RequestFlags.h"

namespace {

// Blanks and what isn't ASCII are escaped; escapes that are there stay as they are.
QByteArray EscapeTarget(const QString& objectName)
{
    QByteArray target;
    if (!objectName.startsWith('/'))
        target += '/';
    const QByteArray bytes = objectName.toUtf8();
    for (const char byte : bytes) {
        if (byte > ' ' && byte < 0x7F)
            target += byte;
        else
            target += '%' + QByteArray(1, byte).toHex().toUpper();
    }
    return target;
}

} // namespace

std::unique_ptr<CHttpFile> CHttpConnection::CreateRequest(const QString& verb, const QString& objectName, unsigned flags)
{
    const QByteArray scheme = flags & RequestFlags::Secure ? "https://" : "http://";
    const QByteArray url = scheme + GetServer().toUtf8() + ':' + QByteArray::number(m_port) + EscapeTarget(objectName);
    return std::make_unique<CHttpFile>(*this, verb, objectName, url);
}
