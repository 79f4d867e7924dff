#pragma once

#include "base/strings/QCString.h"

#include <list>

class CStdioFile;

struct CAppSettingsProperty
{
    QCString name;
    QCString value;
};

// The properties of one user of the settings, in the order in which they came.
class CAppSettingsClass
{
public:
    explicit CAppSettingsClass(const QString& name = {}) : m_name(name) {}

    const QCString& GetName() const { return m_name; }
    const std::list<CAppSettingsProperty>& GetProperties() const { return m_properties; }

    // Empty when there is none.
    QCString GetProperty(const QString& name) const;
    // Marks the class modified when that changes something.
    void SetProperty(const QString& name, const QString& value);
    // These four leave the mark as it is.
    void AppendProperty(const CAppSettingsProperty& property) { m_properties.push_back(property); }
    void RemoveProperty(const QString& name);
    void RemoveAllProperties() { m_properties.clear(); }
    void CopyName(const CAppSettingsClass& other) { m_name = other.m_name; }
    // Modified when there were any.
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
