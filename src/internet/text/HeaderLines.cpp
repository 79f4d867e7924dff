#include "internet/text/HeaderLines.h"

#include <QRegularExpression>

void HeaderLines::Append(QString& block, const QString& lines)
{
    const QLatin1String lineEnd("\r\n");
    if (!block.isEmpty() && !block.endsWith(lineEnd))
        block += lineEnd;
    block += lines;
    if (!lines.endsWith(lineEnd))
        block += lineEnd;
}

void HeaderLines::Remove(QString& block, const QString& name)
{
    const QRegularExpression line(
        QStringLiteral("(^|[\r\n])%1:[^\r\n]*(\r\n|\r|\n|$)").arg(QRegularExpression::escape(name)));
    const QRegularExpressionMatch match = line.match(block);
    if (match.hasMatch())
        block.remove(match.capturedEnd(1), match.capturedEnd() - match.capturedEnd(1));
}

QString HeaderLines::GetValue(const QString& block, const QString& name)
{
    const QVector<QStringRef> lines = block.splitRef('\n');
    for (const QStringRef& line : lines) {
        if (line.startsWith(name, Qt::CaseInsensitive) && line.mid(name.size()).startsWith(':')) {
            const QStringRef value = line.mid(name.size() + 1);
            int start = 0;
            while (start < value.size() && value.at(start) == ' ')
                ++start;
            return value.mid(start).toString().remove('\r');
        }
    }
    return {};
}
