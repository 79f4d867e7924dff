#include "report/output/listeners/CPrintLogFile.h"

#include "base/text/CXmlEscaper.h"
#include "base/text/LineEnds.h"
#include "platform/files/LocalPath.h"
#include "platform/text/CodePage.h"

#include <QFile>

#include <algorithm>
#include <utility>

void CPrintLogFile::SetValue(const QString& name, const QString& value, bool replace)
{
    const auto named =
        std::find_if(m_entries.begin(), m_entries.end(), [&](const Entry& entry) { return entry.name == name; });
    if (replace && named != m_entries.end())
        *named = {Kind::Value, name, value};
    else
        Append({Kind::Value, name, value});
}

void CPrintLogFile::Write()
{
    QString text;
    for (const Entry& entry : std::exchange(m_entries, {}))
        text += EntryText(entry) + QLatin1String("\r\n");
    QFile file(ToLocalPath(m_path));
    if (file.open(QIODevice::Append))
        file.write(CodePage::FromUnicode(text));
}

QString CPrintLogFile::EntryText(const Entry& entry)
{
    const auto tag = [&](const char* opening) {
        return entry.name.isEmpty() ? QString() : QLatin1String(opening) + entry.name + '>';
    };
    if (entry.kind != Kind::Value)
        return tag(entry.kind == Kind::Open ? "<" : "</");
    QString value = EscapeXmlText(entry.value.GetWideBuffer(), XmlTextMarkup);
    ConvertLineEndsInPlace(value, LineEnd::CRLF);
    return tag("<") + value + tag("</");
}
