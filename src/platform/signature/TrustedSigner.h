#pragma once

#include <QByteArray>
#include <QString>

// Who may sign installers. The administrator's file holds a line
//     signer = name@example.org
// and the trusted certificates in PEM form; lines that begin with # are comments.
struct TrustedSigner
{
    QString email;
    QByteArray certificates;

    // Returns the path of the signer file that all our programs trust. It is fixed when they are built.
    static QString File();

    // Reads the file and returns an empty text, or the reason why nobody is trusted: the file is missing or lacks a
    // value, or somebody besides root and this process's own account could have written it.
    [[nodiscard]] QString Read(const QString& path);
};
