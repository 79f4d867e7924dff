#pragma once

#include "platform/signature/OpenSsl.h"

#include <QByteArray>
#include <QString>

// Returns the detached signature (DER) of the program, or nothing when OpenSSL fails. The first certificate signs,
// without a check of its usages, and is taken off the list.
QByteArray MakeSignature(const QByteArray& program, STACK_OF(X509) * certificates, EVP_PKEY* key);

struct InstallerSigning
{
    QString program;     // An ELF program, or a script that ends with `exit`.
    QString certificate; // The signer's certificate and then those that lead to a trusted one, in PEM format.
    QString key;         // The signer's private key, in PEM format.

    // Writes the signed installer, which can be run as it is. Returns an empty text on success; otherwise it returns
    // what went wrong and has written nothing to `output`.
    [[nodiscard]] QString WriteTo(const QString& output) const;
};
