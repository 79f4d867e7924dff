#include "base/system/CModuleVersion.h"

#include "platform/files/LocalPath.h"
#include "platform/version/ProgramVersion.h"

#include <QCoreApplication>
#include <QFileInfo>
#include <QSysInfo>
#include <QVersionNumber>

bool CModuleVersion::Load(const QString& path)
{
    m_fileVersion = QCString();
    return QFileInfo(ToLocalPath(path)) == QFileInfo(QCoreApplication::applicationFilePath()) && LoadOwnModule();
}

bool CModuleVersion::LoadOwnModule()
{
    m_fileVersion = ProgramVersion();
    return true;
}

QCString CModuleVersion::GetString(const QString& name) const
{
    const bool isFileVersion = name.compare(QLatin1String("FileVersion"), Qt::CaseInsensitive) == 0;
    return isFileVersion ? m_fileVersion : QCString();
}

std::uint64_t CModuleVersion::GetFileVersion64() const
{
    const QVersionNumber version = QVersionNumber::fromString(m_fileVersion);
    std::uint64_t numbers = 0;
    for (int i = 0; i < 4; ++i)
        numbers = numbers << 16 | static_cast<std::uint16_t>(version.segmentAt(i));
    return numbers;
}

QCString GetOSVersionText()
{
    return QSysInfo::prettyProductName() + ' ' + QSysInfo::kernelVersion();
}
