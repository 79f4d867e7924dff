#pragma once

#include <QByteArray>
#include <QMap>
#include <QString>

// The deciphered text of a request: "Name=value" pairs joined by "&", values with
// %xx for single Latin-1 bytes; a name without a value is a switch.
class RequestText
{
public:
    RequestText() = default;
    explicit RequestText(const QByteArray& text);

    bool Has(const char* name) const { return m_values.contains(name); }
    QString Value(const char* name) const { return m_values.value(name); }
    int Number(const char* name) const { return Value(name).toInt(); }

    // Returns the text as it came but without the password, for the log.
    QByteArray WithoutPassword() const;

private:
    QByteArray m_text;
    QMap<QByteArray, QString> m_values;
};
