#include "base/xml/CAppSettingsClass.h"

#include "base/files/QcStdioFile.h"
#include "base/text/CXmlEscaper.h"
#include "platform/text/CodePage.h"

#include <algorithm>

namespace {

bool HasUpperByte(QChar character)
{
    return character.unicode() >= 0xA0 && CodePage::FromUnicode(char16_t(character.unicode())) != '?';
}

// Markup, line breaks and characters that the file's code page lacks are written as references.
QString Escape(const QString& text)
{
    QString escaped;
    for (auto at = text.begin(); at != text.end();) {
        const auto upper = std::find_if(at, text.end(), HasUpperByte);
        escaped += EscapeXmlText(ToZnChars(QString(at, int(upper - at))), XmlTextAscii);
        at = std::find_if_not(upper, text.end(), HasUpperByte);
        escaped.append(upper, int(at - upper));
    }
    return escaped;
}

QString Element(const char* name, const QString& text)
{
    return QStringLiteral("<%1>%2</%1>").arg(QLatin1String(name), Escape(text));
}

template<class List> auto Find(List& properties, const QString& name)
{
    return std::find_if(properties.begin(), properties.end(),
        [&name](const CAppSettingsProperty& property) { return property.name == name; });
}

} // namespace

QCString CAppSettingsClass::GetProperty(const QString& name) const
{
    const auto found = Find(m_properties, name);
    return found == m_properties.end() ? QCString() : found->value;
}

void CAppSettingsClass::SetProperty(const QString& name, const QString& value)
{
    const auto found = Find(m_properties, name);
    if (found == m_properties.end())
        m_properties.push_back({name, value});
    else if (found->value == value)
        return;
    else
        found->value = value;
    m_modified = true;
}

void CAppSettingsClass::RemoveProperty(const QString& name)
{
    const auto found = Find(m_properties, name);
    if (found != m_properties.end())
        m_properties.erase(found);
}

void CAppSettingsClass::Empty()
{
    m_modified = !m_properties.empty();
    RemoveAllProperties();
}

void CAppSettingsClass::WriteTo(CStdioFile& file) const
{
    file.WriteString("<Class>" + Element("Name", m_name) + '\n');
    WriteProperties(file);
    file.WriteString(QStringLiteral("</Class>\n"));
}

void CAppSettingsClass::WriteProperties(CStdioFile& file) const
{
    for (const CAppSettingsProperty& property : m_properties) {
        file.WriteString("<Property>" + Element("Name", property.name) + "\n  " + Element("Value", property.value)
                         + "\n</Property>\n");
    }
}
