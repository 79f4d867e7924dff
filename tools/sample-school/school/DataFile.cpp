#include "sample-school/school/DataFile.h"

#include <QFile>

#include <stdexcept>

namespace {

QStringList SplitTrimmed(const QString& text, QChar separator)
{
    QStringList parts = text.split(separator);
    for (QString& part : parts)
        part = part.trimmed();
    return parts;
}

} // namespace

QVector<QStringList> ReadDataFile(const QString& path)
{
    QFile file(path);
    if (!file.open(QFile::ReadOnly))
        throw std::runtime_error(("Can't read " + path).toStdString());
    QVector<QStringList> records;
    const QStringList lines = QString::fromUtf8(file.readAll()).split('\n');
    for (const QString& line : lines) {
        if (!line.trimmed().isEmpty() && !line.startsWith('#'))
            records.append(SplitTrimmed(line, '|'));
    }
    return records;
}

QStringList SplitList(const QString& cell)
{
    return SplitTrimmed(cell, ',');
}
