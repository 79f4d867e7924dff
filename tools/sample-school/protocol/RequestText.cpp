#include "sample-school/protocol/RequestText.h"

RequestText::RequestText(const QByteArray& text) : m_text(text)
{
    for (const QByteArray& pair : text.split('&')) {
        const QByteArray name = pair.split('=').first();
        const QByteArray value = pair.mid(name.size() + 1);
        m_values.insert(name, QString::fromLatin1(QByteArray::fromPercentEncoding(value)));
    }
}

QByteArray RequestText::WithoutPassword() const
{
    const QByteArray name = "Password=";
    QByteArray text = m_text;
    const int at = text.indexOf(name);
    if (at < 0)
        return text;
    const int from = at + name.size();
    int to = text.indexOf('&', from);
    if (to < 0)
        to = text.size();
    return to == from ? text : text.replace(from, to - from, "***");
}
