#pragma once

#include "platform/files/FileDescriptor.h"

#include <QByteArray>
#include <QString>

class QFile;

// A name in a shared folder, under which another account may have put anything at all. No
// link is followed, neither there nor on the way from the common folder.
class SharedEntry
{
public:
    SharedEntry(const QString& path, const QString& common);

    // Also true for a link that leads nowhere.
    bool Exists() const;

    // Opens the entry for reading. For anything but a regular file it returns false, without blocking.
    [[nodiscard]] bool OpenRegularFile(QFile& file) const;

    // Frees the name. A folder that isn't empty gets another name in the same place: what it
    // holds is never removed. Returns an empty text, or why the name is still taken.
    [[nodiscard]] QString Remove() const;

private:
    const FileDescriptor m_folder;
    const QByteArray m_name;
};
