#pragma once

#include "platform/signature/OpenSsl.h"

#include <QByteArray>
#include <QString>

// The detached signature (DER) by the first certificate, whatever that is meant for; it is
// taken off the list. Empty when OpenSSL fails.
QByteArray MakeSignature(const QByteArray& program, STACK_OF(X509)* certificates, EVP_PKEY* key);

struct InstallerSigning
{
    QString program;      // an ELF program, or a script that leaves with `exit`
    QString certificate;  // PEM: the signer's certificate first, then those that lead to a trusted one
    QString key;          // PEM

    // Writes the signed installer, which may be run as it is. An empty text, or what went wrong;
    // there is no file at `output` then.
    [[nodiscard]] QString WriteTo(const QString& output) const;
};
