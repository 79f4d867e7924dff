#pragma once

#include <QByteArray>
#include <QString>

// Keeps secrets by name outside the program's own files. Every call blocks for a short
// while at most and is made on the GUI thread. False: it failed or nobody answered.
class KeyStore
{
public:
    virtual ~KeyStore() = default;

    // A secret that wasn't taken in time doesn't stay there when the store takes it later.
    virtual bool Write(const QString& name, const QByteArray& secret) = 0;
    virtual bool Read(const QString& name, QByteArray& secret) = 0;
    // True as well when there was none.
    virtual bool Remove(const QString& name) = 0;
};
