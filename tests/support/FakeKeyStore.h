#pragma once

#include "platform/secrets/KeyStore.h"

#include <QMap>

// A key store in memory that can stop answering.
class FakeKeyStore : public KeyStore
{
public:
    bool Write(const QString& name, const QByteArray& secret) override
    {
        if (answers)
            secrets.insert(name, secret);
        return answers;
    }
    bool Read(const QString& name, QByteArray& secret) override
    {
        secret = secrets.value(name);
        return answers && secrets.contains(name);
    }
    bool Remove(const QString& name) override
    {
        if (answers)
            secrets.remove(name);
        return answers;
    }

    bool answers = true;
    QMap<QString, QByteArray> secrets;
};
