#include "internet/transport/CHttpConnection.h"

#include "internet/transport/CHttpFile.h"
#include "internet/transport/RequestFlags.h"
#include "platform/deployment/DeploymentSettings.h"

#include <QFile>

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

// A proxy on another computer would look for such a server on itself.
bool IsThisComputer(const QString& server)
{
    return server.compare(QLatin1String("localhost"), Qt::CaseInsensitive) == 0
           || server.startsWith(QLatin1String("127.")) || server == QLatin1String("[::1]");
}

// Returns the file of certificates that the school trusts besides those of the system.
QByteArray GetCertificateFile()
{
    return QFile::encodeName(DeploymentSettings::Read().GetValue(QStringLiteral("ca-file")));
}

} // namespace

std::unique_ptr<CHttpFile> CHttpConnection::CreateRequest(const QString& verb, const QString& objectName,
    unsigned flags)
{
    const bool isSecure = (flags & RequestFlags::Secure) != 0;
    const QByteArray server = GetServer().toUtf8() + ':' + QByteArray::number(m_port);
    const QByteArray url = (isSecure ? "https://" : "http://") + server + EscapeTarget(objectName);
    const HttpRequest request{url, verb.toLatin1(), isSecure ? GetCertificateFile() : QByteArray(),
        IsThisComputer(GetServer())};
    return std::make_unique<CHttpFile>(*this, objectName, request);
}
