#include "internet/archives/CSafeAsciiPathName.h"

#include "base/system/KnownFolders.h"
#include "platform/files/LocalPath.h"
#include "platform/folders/SharedFolders.h"

#include <QDateTime>
#include <QFile>
#include <QFileInfo>

#include <algorithm>

namespace {

bool IsAscii(const QString& text)
{
    return std::all_of(text.begin(), text.end(), [](QChar character) { return character.unicode() < 0x80; });
}

// True when the name is taken, even by a link that leads nowhere.
bool Exists(const QString& path)
{
    const QFileInfo info(path);
    return info.exists() || info.isSymLink();
}

// Returns the name to try after one that is taken. The last character runs through 0 to 9 and A to Z, and then the name
// grows.
QString NextName(QString name)
{
    const QChar last = name.back();
    if (last == 'Z')
        return name + '_';
    name.chop(1);
    return name + (last == '_' ? QChar('0') : last == '9' ? QChar('A') : QChar(last.unicode() + 1));
}

} // namespace

CSafeAsciiPathName::~CSafeAsciiPathName()
{
    RemoveLink();
}

void CSafeAsciiPathName::SetText(const QString& path)
{
    const QByteArray bytes = QFile::encodeName(path);
    SetSize(bytes.size() + 1);
    std::copy(bytes.begin(), bytes.end(), GetBuffer());
}

void CSafeAsciiPathName::SetFolder(const QString& path)
{
    RemoveLink();
    const QString folder = ToLocalPath(path);
    SetText(IsAscii(folder) || !MakeLink(folder) ? folder : m_link + '/');
}

void CSafeAsciiPathName::SetFile(const QString& path)
{
    RemoveLink();
    const QString file = ToLocalPath(path);
    const QString folder = file.left(file.lastIndexOf('/') + 1);
    SetText(IsAscii(folder) || !MakeLink(folder) ? file : m_link + '/' + file.mid(folder.size()));
}

bool CSafeAsciiPathName::MakeLink(const QString& folder)
{
    const QString workFolder = GetKnownFolderPath(CKnownFolder::ProgramData) + QLatin1String("/Zenta");
    // The owner of a folder could exchange the link in it for another.
    if (!MakeSharedFolder(workFolder) || !OpenTrustedSharedFolder(workFolder).IsOpen())
        return false;
    const QString target = QFileInfo(folder).absoluteFilePath();
    const QString first = workFolder + QLatin1String("/ZN_JUNK");
    // Making a link never replaces anything, so no other program can get the same name.
    if (QFile::link(target, first)) {
        m_link = first;
        return true;
    }
    QString name = first + QString::number(QDateTime::currentMSecsSinceEpoch()) + '_';
    while (!QFile::link(target, name)) {
        if (!Exists(name))
            return false;
        name = NextName(name);
    }
    m_link = name;
    return true;
}

void CSafeAsciiPathName::RemoveLink()
{
    if (!m_link.isEmpty())
        QFile::remove(std::exchange(m_link, {}));
}
