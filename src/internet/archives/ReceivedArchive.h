#pragma once

#include "internet/CHttpResult.h"

#include <QStringList>

// Takes the files out of a received archive into its folder, named baseName but for their
// extension, and removes it then. names gets those stored in the archive.
CHttpResult UnpackReceivedArchive(const QString& path, const QString& baseName, QStringList& names);
