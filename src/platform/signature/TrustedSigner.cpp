#include "platform/signature/TrustedSigner.h"

#include "platform/files/Ownership.h"

#include <QFile>

QString TrustedSigner::File()
{
    return QStringLiteral(ZN_SIGNER_FILE);
}

QString TrustedSigner::Read(const QString& path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly))
        return QStringLiteral("%1: %2").arg(path, file.errorString());
    if (OthersMayWrite(file.handle()))
        return QStringLiteral("%1: others may write this file").arg(path);

    const QByteArray text = file.readAll();
    const int firstCertificate = text.indexOf("-----BEGIN ");
    for (const QByteArray& line : text.left(firstCertificate).split('\n')) {
        const int equals = line.indexOf('=');
        if (equals > 0 && line.left(equals).trimmed() == "signer")
            email = QString::fromUtf8(line.mid(equals + 1).trimmed());
    }
    if (email.isEmpty())
        return QStringLiteral("%1: no signer is set").arg(path);
    if (firstCertificate < 0)
        return QStringLiteral("%1: no certificate is set").arg(path);
    certificates = text.mid(firstCertificate);
    return {};
}
