#pragma once

#include <QSslCertificate>
#include <QSslKey>

// The school's own certificate for localhost. It is made on the first start and kept
// in the state folder, so that planners which trust it go on doing so.
class Certificate
{
public:
    // Throws std::runtime_error when it can be neither read nor made.
    explicit Certificate(const QString& folder);

    const QSslCertificate& Public() const { return m_certificate; }
    const QSslKey& Key() const { return m_key; }
    const QString& File() const { return m_file; }

    // Returns the hash that Chromium's --ignore-certificate-errors-spki-list takes.
    QByteArray PublicKeyHash() const;

private:
    bool Load(const QString& keyFile);

    QString m_file;
    QSslCertificate m_certificate;
    QSslKey m_key;
};
