#include "sample-school/service/Secrets.h"

#include <QFile>
#include <QRandomGenerator>
#include <QSaveFile>

#include <stdexcept>

namespace {

const char* const Names[] = {"sign-in", "downloads", "upload", "external", "library", "http-password", "login-code"};
constexpr int Length = 36;

QByteArray MakeUp()
{
    static const QByteArray characters = "abcdefghijkmnpqrstuvwxyzABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    QByteArray text;
    while (text.size() < Length)
        text += characters.at(QRandomGenerator::system()->bounded(characters.size()));
    return text;
}

} // namespace

Secrets::Secrets(const QString& folder)
{
    const QString path = folder + "/secrets";
    QFile file(path);
    if (file.open(QFile::ReadOnly)) {
        for (const QByteArray& line : file.readAll().split('\n')) {
            const int blank = line.indexOf(' ');
            m_values.insert(line.left(blank), line.mid(blank + 1));
        }
    }

    QSaveFile kept(path);
    bool isKept = kept.open(QFile::WriteOnly);
    for (const char* const name : Names) {
        if (!m_values.contains(name))
            m_values.insert(name, MakeUp());
        isKept = isKept && kept.write(QByteArray(name) + ' ' + m_values.value(name) + '\n') > 0;
    }
    if (!isKept || !kept.flush() || !kept.commit())
        throw std::runtime_error(("Can't write " + path).toStdString());
}
