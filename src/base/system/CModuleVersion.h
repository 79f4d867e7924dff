#pragma once

#include "base/strings/QCString.h"

#include <cstdint>

// The version of a program. Only the running one tells its own; the getters give empty
// texts and 0 until a load succeeded.
class CModuleVersion
{
public:
    // False for every file but the running program.
    bool Load(const QString& path);
    // A null path means the running program.
    bool LoadModule(const QString& path) { return path.isNull() ? LoadOwnModule() : Load(path); }
    bool LoadOwnModule();

    // A text by its name, whatever the case: "FileVersion". Empty when there is none.
    QCString GetString(const QString& name) const;
    QCString GetFileVersion() const { return m_fileVersion; }
    // The version's four numbers, 16 bits each.
    std::uint64_t GetFileVersion64() const;

private:
    QCString m_fileVersion;
};

// Name and release of the running system.
QCString GetOSVersionText();
