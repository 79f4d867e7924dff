#pragma once

#include <QString>

struct InstallerSigning
{
    QString program;      // an ELF program, or a script that leaves with `exit`
    QString certificate;  // PEM: the signer's certificate first, then those that lead to a trusted one
    QString key;          // PEM

    // Writes the signed installer, which may be run as it is. An empty text, or what went wrong;
    // there is no file at `output` then.
    [[nodiscard]] QString WriteTo(const QString& output) const;
};
