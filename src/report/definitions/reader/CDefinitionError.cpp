#include "report/definitions/reader/CDefinitionError.h"

#include <QCoreApplication>

#include <algorithm>

namespace {

constexpr std::size_t MaxShownCalls = 20;

QString Escaped(const QString& text)
{
    constexpr int Limit = CDefinitionError::MaxShownLength;
    const QString shown = text.size() > Limit ? text.left(Limit) + QChar(0x2026) : text;
    return shown.toHtmlEscaped().replace('\n', QLatin1String("<br>"));
}

QString LineLink(int line)
{
    return QStringLiteral("<a href=\"line:%1\">%1</a> ").arg(line);
}

} // namespace

QString CDefinitionError::ToHtml() const
{
    QStringList blocks;
    if (line >= 0)
        blocks += QCoreApplication::translate("CPrintReadDef", "on line") + ' ' + LineLink(line);
    if (!sourceText.isEmpty())
        blocks += Escaped(sourceText);
    for (std::size_t index = 0; index < std::min(calls.size(), MaxShownCalls); ++index) {
        const Call& call = calls[index];
        blocks += QCoreApplication::translate("CPrintReadDef", "Called from line ") + LineLink(call.line) + ' '
                  + QCoreApplication::translate("CPrintReadDef", "in") + ' '
                  + Escaped(call.procedure + QLatin1String(" (") + call.arguments.join(QLatin1String(", ")) + ')');
    }
    if (!message.isEmpty())
        blocks += Escaped(message);

    QString html;
    for (const QString& block : qAsConst(blocks))
        html += QLatin1String("<div>") + block + QLatin1String("</div>\n");
    return html;
}

QString FillInMessage(const QString& pattern, const QStringList& values)
{
    const QStringList parts = pattern.split(QStringLiteral("%s"));
    QString message = parts.first();
    for (int i = 1; i < parts.size(); ++i)
        message += values.value(i - 1) + parts[i];
    return message;
}
