#pragma once

#include <QMap>
#include <QString>

// The keys and passwords that the school shares with its planners. They are made up on
// the first start and kept in the state folder.
class Secrets
{
public:
    // Throws std::runtime_error when they can be neither read nor kept.
    explicit Secrets(const QString& folder);

    // "sign-in", "downloads", "upload", "external", "library", "http-password" or "login-code".
    QByteArray Value(const char* name) const { return m_values.value(name); }

private:
    QMap<QByteArray, QByteArray> m_values;
};
