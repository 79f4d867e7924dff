#pragma once

#include "internet/CHttpResult.h"

#include <QStringList>

// Extracts a received archive into its own folder and then removes it. The files are renamed to `baseName`, each with
// its own extension. `names` receives the names that they had in the archive.
CHttpResult UnpackReceivedArchive(const QString& path, const QString& baseName, QStringList& names);
