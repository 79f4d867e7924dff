#include "base/xml/CAppSettingsClass.h"

#include "base/files/QcStdioFile.h"
#include "base/xml/CXmlEscaper.h"

#include <algorithm>

namespace {

// Line breaks and characters that the file's code page lacks are written as references.
QString Element(const char* name, const QString& text)
{
    return QStringLiteral("<%1>%2</%1>").arg(QLatin1String(name), EscapeXmlText(ToZnChars(text), XmlTextAscii));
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
    m_properties.clear();
}

void CAppSettingsClass::WriteTo(CStdioFile& file) const
{
    file.WriteString("<Class>" + Element("Name", m_name) + '\n');
    for (const CAppSettingsProperty& property : m_properties) {
        file.WriteString("<Property>" + Element("Name", property.name) + "\n  "
            + Element("Value", property.value) + "\n</Property>\n");
    }
    file.WriteString(QStringLiteral("</Class>\n"));
}
