#pragma once

#include <QString>

// What the files out of an archive are called, but for their extension.
class CCabBaseName
{
public:
    // Of a path only the title counts. With an empty one files keep their names.
    void SetBaseName(const QString& path);
    // The new name of a file, without folders.
    QString GetNameOf(const QString& memberName) const;
    bool HasBaseName() const { return !m_baseName.isEmpty(); }

private:
    QString m_baseName;
};
