#pragma once

#include <QString>

// Gives the files from an archive one common base name; each keeps its own extension.
class CCabBaseName
{
public:
    // Only the file name without its extension is taken from the path. With an empty path, files keep their names.
    void SetBaseName(const QString& path);
    // Returns the new name of a file, without folders.
    QString GetNameOf(const QString& memberName) const;
    bool HasBaseName() const { return !m_baseName.isEmpty(); }

private:
    QString m_baseName;
};
