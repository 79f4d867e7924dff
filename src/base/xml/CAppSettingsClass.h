#pragma once

#include "base/strings/QCString.h"

#include <list>

class CStdioFile;

struct CAppSettingsProperty
{
    QCString name;
    QCString value;
};

// One named group of settings, such as those of one grid. Properties keep the order in which they were added.
class CAppSettingsClass
{
public:
    explicit CAppSettingsClass(const QString& name = {}) : m_name(name) {}

    const QCString& GetName() const { return m_name; }
    const std::list<CAppSettingsProperty>& GetProperties() const { return m_properties; }

    // Returns an empty text when the property doesn't exist.
    QCString GetProperty(const QString& name) const;
    // Marks the class as modified, unless the property already has this value.
    void SetProperty(const QString& name, const QString& value);
    // These four don't mark the class as modified.
    void AppendProperty(const CAppSettingsProperty& property) { m_properties.push_back(property); }
    void RemoveProperty(const QString& name);
    void RemoveAllProperties() { m_properties.clear(); }
    void CopyName(const CAppSettingsClass& other) { m_name = other.m_name; }
    // Removes all properties. Afterwards the class is marked as modified exactly when it had any.
    void Empty();

    bool IsModified() const { return m_modified; }
    void ClearModified() { m_modified = false; }

    void WriteTo(CStdioFile& file) const;
    void WriteProperties(CStdioFile& file) const;

private:
    QCString m_name;
    std::list<CAppSettingsProperty> m_properties;
    bool m_modified = false;
};
