#include "planner/PrivateProfile.h"

#include "platform/folders/MachineFolders.h"

#include <QCoreApplication>
#include <QSettings>
#include <QStandardPaths>

PrivateProfile::PrivateProfile()
{
    // Qt's test mode is switched off, because its folders are the same for all processes.
    QStandardPaths::setTestModeEnabled(false);
    for (const char* name : {"XDG_DATA_HOME", "XDG_CONFIG_HOME", "XDG_CACHE_HOME"})
        qputenv(name, QFile::encodeName(m_folder.filePath(name)));
    QSettings::setPath(QSettings::NativeFormat, QSettings::UserScope, m_folder.filePath("user"));
    QSettings::setPath(QSettings::NativeFormat, QSettings::SystemScope, m_folder.filePath("machine"));
    // The shared folder is fixed when the programs are built, but the organisation's name picks a subfolder of it.
    QCoreApplication::setOrganizationName(QDir(m_folder.path()).dirName());
    QCoreApplication::setApplicationName("Zadeve");
}

PrivateProfile::~PrivateProfile()
{
    if (m_folder.isValid())
        QDir(CommonFolder() + '/' + QDir(m_folder.path()).dirName()).removeRecursively();
    QStandardPaths::setTestModeEnabled(true);
}
