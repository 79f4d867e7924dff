#pragma once

#include "base/strings/QCString.h"

#include <cstdint>

// Reads the version of a program file, which is possible only for the running program. The getters return empty texts
// and 0 until a load has succeeded.
class CModuleVersion
{
public:
    // False for every file but the running program.
    bool Load(const QString& path);
    // A null path means the running program.
    bool LoadModule(const QString& path) { return path.isNull() ? LoadOwnModule() : Load(path); }
    bool LoadOwnModule();

    // Returns a version text by its name, ignoring case. Only "FileVersion" is known; other names give an empty text.
    QCString GetString(const QString& name) const;
    QCString GetFileVersion() const { return m_fileVersion; }
    // Returns the four numbers of the version packed into 16 bits each, the major number highest.
    std::uint64_t GetFileVersion64() const;

private:
    QCString m_fileVersion;
};

// Returns the name of the operating system and its kernel version.
QCString GetOSVersionText();
