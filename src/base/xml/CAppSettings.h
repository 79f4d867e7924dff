#pragma once

#include "base/xml/CAppSettingsClass.h"

#include <list>
#include <memory>

class CWatchFile;

// Named groups of settings in memory and in a small XML file: grids keep their layout
// here. The owner says which file, and outlives those who hold a class of it.
class CAppSettings
{
public:
    CAppSettings();
    ~CAppSettings();

    // Adds what the file holds; a missing file holds nothing.
    void Load(const QString& path);
    // Nothing is written without a class. What couldn't be written stays modified.
    void Save(const QString& path);
    // To the file of the last Load or Save.
    void SaveIfModified();

    // The class stays where it is. Null when it is missing and create is false.
    CAppSettingsClass* GetClass(const QString& name, bool create);
    void AddClass(const CAppSettingsClass& copied) { m_classes.push_back(copied); }
    void SetValue(const QString& className, const QString& name, const QString& value);
    void RemoveValue(const QString& className, const QString& name);
    void ClearAllValues();

    bool AnyModified() const;
    void ClearModified();

    // Made on first use; belongs to the settings.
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
