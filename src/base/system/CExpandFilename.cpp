#include "base/system/CExpandFilename.h"

#include "base/files/TemporaryFiles.h"
#include "base/system/KnownFolders.h"
#include "platform/files/LocalPath.h"

#include <QStringList>

namespace {

QString Nothing()
{
    return {};
}

template<CKnownFolder folder> QString Known()
{
    return GetKnownFolderPath(folder);
}

struct Placeholder
{
    const char16_t* name;
    QString (*value)();
};

// Names of folders that Linux doesn't have, such as the start menu, expand to an empty text.
constexpr Placeholder Placeholders[] = {
    {u"ApplicationDataLocal", Known<CKnownFolder::LocalAppData>},
    {u"COMMONSTARTMENU", Nothing},
    {u"COMMONPROGRAMS", Nothing},
    {u"COMMONSTARTUP", Nothing},
    {u"CommonApplicationData", Known<CKnownFolder::ProgramData>},
    {u"DESKTOP", Known<CKnownFolder::Desktop>},
    {u"PROGRAMFILES", Known<CKnownFolder::ProgramFiles>},
    {u"PUBLIC", Known<CKnownFolder::Public>},
    {u"PROGRAMDATA", Known<CKnownFolder::ProgramData>},
    {u"SYSTEM", Nothing},
    {u"TEMP", [] { return QString(GetTempDirectory()); }},
    {u"USERSTARTMENU", Nothing},
    {u"USERPROGRAMS", Nothing},
    {u"USERSTARTUP", Nothing},
    {u"WINDIR", Nothing},
};

bool IsDots(const QString& segment)
{
    return segment == QLatin1String(".") || segment == QLatin1String("..");
}

QString FoldDots(const QString& path)
{
    const QStringList segments = path.split('/');
    QStringList kept;
    for (int i = 0; i < segments.size(); ++i) {
        const QString& segment = segments.at(i);
        const bool isInner = i > 0 && i < segments.size() - 1;
        // A relative path may lead above its start; nothing lies above the root.
        const bool isRoot = kept.size() == 1 && kept.first().isEmpty();
        const bool leavesKept = !kept.isEmpty() && !IsDots(kept.last());
        if (!isInner || !IsDots(segment) || (segment.size() == 2 && !leavesKept))
            kept.append(segment);
        else if (segment.size() == 2 && !isRoot)
            kept.removeLast();
    }
    return kept.join('/');
}

} // namespace

QCString CExpandFilename::ExpandPath(const QString& path, bool* seen)
{
    QString result;
    int at = 0;
    bool hasPlaceholder = false;
    for (int begin; (begin = path.indexOf('%', at)) >= 0;) {
        const int end = path.indexOf('%', begin + 1);
        if (end < 0)
            break;
        hasPlaceholder = true;
        result += path.midRef(at, begin - at);
        QString value;
        if (Expand(QStringView(path).mid(begin + 1, end - begin - 1), value))
            result += value;
        else
            result += path.midRef(begin, end + 1 - begin);
        at = end + 1;
    }
    result += path.midRef(at);
    if (seen)
        *seen = hasPlaceholder;
    return FoldDots(ToLocalPath(result));
}

bool CExpandFilename::ExpandFilename(const QString& path, QString* result)
{
    bool seen = false;
    *result = ExpandPath(path, &seen);
    return seen;
}

bool CExpandFilename::Expand(QStringView name, QString& value)
{
    for (const Placeholder& placeholder : Placeholders) {
        if (name.startsWith(QStringView(placeholder.name), Qt::CaseInsensitive)) {
            value = placeholder.value();
            return true;
        }
    }
    return false;
}
