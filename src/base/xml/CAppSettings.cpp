#include "base/xml/CAppSettings.h"

#include "base/files/CFileOperations.h"
#include "base/files/QcStdioFile.h"
#include "base/xml/CWatchFile.h"
#include "base/xml/CXMLDefaultFile.h"
#include "base/xml/CXMLFile.h"
#include "platform/files/LocalPath.h"

#include <algorithm>

CAppSettings::CAppSettings() = default;
CAppSettings::~CAppSettings() = default;

void CAppSettings::Load(const QString& path)
{
    const bool wasModified = AnyModified();
    m_path = ToLocalPath(path);
    ReadFile();
    if (!wasModified)
        ClearModified();
    RewatchFile();
}

void CAppSettings::ReadFile()
{
    CXMLDefaultFile source;
    if (!source.Open(m_path))
        return;
    CXMLFile reader;
    reader.KeepSpaces = true;
    reader.Attach(&source);

    QString className;
    CAppSettingsProperty property;
    const struct
    {
        QLatin1String element;
        QString* text;
    } texts[] = {
        {QLatin1String("/AppSettings/Class/Name"), &className},
        {QLatin1String("/AppSettings/Class/Property/Name"), &property.name},
        {QLatin1String("/AppSettings/Class/Property/Value"), &property.value},
    };

    QString element;
    CXmlValue value;
    int kind;
    while (reader.ReadNext(value, kind)) {
        if (kind == XmlStartElement) {
            element += '/' + value.GetQCString();
            if (element == QLatin1String("/AppSettings/Class"))
                className.clear();
            else if (element == QLatin1String("/AppSettings/Class/Property"))
                property = {};
        } else if (kind == XmlEndElement || kind == XmlEmptyElementEnd) {
            if (element == QLatin1String("/AppSettings/Class/Property"))
                SetValue(className, property.name, property.value);
            element.truncate(element.lastIndexOf('/'));
        } else if (kind == XmlText || kind == XmlOther) {
            for (const auto& wanted : texts) {
                if (element == wanted.element)
                    *wanted.text = value.GetQCString();
            }
        }
    }
}

bool CAppSettings::WriteFile(const QString& path) const
{
    CStdioFile file(path, QcFile::FlagCreate | QcFile::FlagWrite | QcFile::FlagText);
    if (!file.isOpen())
        return false;
    file.WriteString(QStringLiteral("<AppSettings>\n"));
    for (const CAppSettingsClass& written : m_classes)
        written.WriteTo(file);
    file.WriteString(QStringLiteral("</AppSettings>\n"));
    return file.Close();
}

// The old file stays until the new one is complete, and the new one takes over its permissions.
bool CAppSettings::ReplaceFile(const QString& path) const
{
    const QString beside = path + QLatin1String(".new");
    const bool isReplaced = WriteFile(beside)
                            && (!QFile::exists(path) || QFile::setPermissions(beside, QFile::permissions(path)))
                            && MoveFileCompat(beside, path, ReplaceExisting);
    if (!isReplaced)
        QFile::remove(beside);
    return isReplaced;
}

void CAppSettings::Save(const QString& path)
{
    if (!m_classes.empty() && (path.isEmpty() || !ReplaceFile(ToLocalPath(path))))
        return;
    m_path = ToLocalPath(path);
    ClearModified();
}

void CAppSettings::SaveIfModified()
{
    if (!AnyModified())
        return;
    if (m_watcher && m_watcher->GetFile() == m_path)
        m_watcher->OwnWrite = true;
    Save(m_path);
    RewatchFile();
}

CAppSettingsClass* CAppSettings::GetClass(const QString& name, bool create)
{
    const auto found = std::find_if(m_classes.begin(), m_classes.end(),
        [&name](const CAppSettingsClass& candidate) { return candidate.GetName() == name; });
    if (found != m_classes.end())
        return &*found;
    return create ? &m_classes.emplace_back(name) : nullptr;
}

void CAppSettings::SetValue(const QString& className, const QString& name, const QString& value)
{
    GetClass(className, true)->SetProperty(name, value);
}

void CAppSettings::RemoveValue(const QString& className, const QString& name)
{
    if (CAppSettingsClass* const found = GetClass(className, false))
        found->RemoveProperty(name);
}

void CAppSettings::ClearAllValues()
{
    for (CAppSettingsClass& emptied : m_classes)
        emptied.Empty();
}

bool CAppSettings::AnyModified() const
{
    return std::any_of(m_classes.begin(), m_classes.end(),
        [](const CAppSettingsClass& one) { return one.IsModified(); });
}

void CAppSettings::ClearModified()
{
    for (CAppSettingsClass& saved : m_classes)
        saved.ClearModified();
}

CWatchFile* CAppSettings::GetWatcher()
{
    if (!m_watcher)
        m_watcher = std::make_unique<CWatchFile>();
    return m_watcher.get();
}

void CAppSettings::RewatchFile()
{
    if (!m_watcher)
        return;
    m_watcher->ReplacePath(m_path);
    m_watcher->OwnWrite = false;
}
