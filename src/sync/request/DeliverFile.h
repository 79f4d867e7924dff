#pragma once

#include <QFile>
#include <QString>

// Copies a downloaded file into a folder, under the name that came with it. The old file is replaced only when the copy
// is complete. A name that could lead out of the folder fails. A link of that name is replaced, never written through.
[[nodiscard]] bool DeliverFile(const QString& source, const QString& folder, const QString& name,
    QFile::Permissions permissions);
