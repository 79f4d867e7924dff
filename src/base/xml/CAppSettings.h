#pragma once

#include "base/xml/CAppSettingsClass.h"

#include <list>
#include <memory>

class CWatchFile;

// Settings in named groups, called classes, that are kept in memory and in a small XML file. Grids store their layout
// here. This object must outlive every pointer to one of its classes.
class CAppSettings
{
public:
    CAppSettings();
    ~CAppSettings();

    // Adds the file's settings to those in memory. A missing file adds nothing.
    void Load(const QString& path);
    // Writes nothing when there are no classes. After a failed write the settings still count as modified.
    void Save(const QString& path);
    // Saves to the file of the last Load or Save.
    void SaveIfModified();

    // The returned pointer stays valid when other classes are added. It is null when the class is missing and create is
    // false.
    CAppSettingsClass* GetClass(const QString& name, bool create);
    void AddClass(const CAppSettingsClass& copied) { m_classes.push_back(copied); }
    void SetValue(const QString& className, const QString& name, const QString& value);
    void RemoveValue(const QString& className, const QString& name);
    void ClearAllValues();

    bool AnyModified() const;
    void ClearModified();

    // Returns the watcher of the settings file, which is created on first use and owned by this object.
    CWatchFile* GetWatcher();
    void RewatchFile();

private:
    void ReadFile();
    [[nodiscard]] bool WriteFile(const QString& path) const;
    [[nodiscard]] bool ReplaceFile(const QString& path) const;

    std::list<CAppSettingsClass> m_classes;
    QString m_path;
    std::unique_ptr<CWatchFile> m_watcher;
};
