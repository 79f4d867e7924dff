#pragma once

#include <QFile>
#include <QString>

// Puts a copy of what the web service sent into a folder, under the name that came with it.
// Nobody sees half a file: it replaces the old one when it is complete. A name that isn't a
// plain one fails. A link of that name is replaced, never written through.
[[nodiscard]] bool DeliverFile(
    const QString& source, const QString& folder, const QString& name, QFile::Permissions permissions);
