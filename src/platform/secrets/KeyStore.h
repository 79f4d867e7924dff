#pragma once

#include <QByteArray>
#include <QString>

// Keeps secrets by name outside the program's own files. Every call is made on the GUI thread and blocks only briefly.
// A result of false means that the call failed or the store didn't answer.
class KeyStore
{
public:
    virtual ~KeyStore() = default;

    // When Write gives up and the store takes the secret later after all, the secret is removed again.
    [[nodiscard]] virtual bool Write(const QString& name, const QByteArray& secret) = 0;
    [[nodiscard]] virtual bool Read(const QString& name, QByteArray& secret) = 0;
    // Also returns true when there was no such secret.
    [[nodiscard]] virtual bool Remove(const QString& name) = 0;
};
