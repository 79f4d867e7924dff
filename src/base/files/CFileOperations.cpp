#include "base/files/CFileOperations.h"

#include "base/core/UserHooks.h"
#include "base/files/CFindFile.h"
#include "platform/files/CommitFile.h"
#include "platform/files/LocalPath.h"
#include "platform/folders/SharedFolders.h"

#include <QCoreApplication>
#include <QDir>
#include <QFile>

#include <filesystem>

namespace {

// The copy is open to no account that the source, or the file that it replaces, kept out.
QFile::Permissions PermissionsOfCopy(const QString& source, const QString& target)
{
    const QFile::Permissions owner = QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner;
    const QFile::Permissions permissions = QFile::permissions(source);
    return QFile::exists(target) ? permissions & (QFile::permissions(target) | owner) : permissions;
}

bool CopyFile(const QString& source, const QString& target, bool replace)
{
    if (!replace)
        return QFile::copy(source, target);
    QFile input(source);
    QSaveFile output(target);
    if (!input.open(QIODevice::ReadOnly) || !output.open(QIODevice::WriteOnly))
        return false;
    // The result is ignored because some file systems have no permissions, and the copy is wanted all the same.
    output.setPermissions(PermissionsOfCopy(source, target));
    char block[64 * 1024];
    qint64 count;
    while ((count = input.read(block, sizeof block)) > 0) {
        if (output.write(block, count) != count)
            return false;
    }
    return count == 0 && CommitFile(output);
}

bool EmptyFolder(const QString& folder)
{
    const QDir::Filters every = QDir::AllEntries | QDir::Hidden | QDir::System | QDir::NoDotAndDotDot;
    bool isEmpty = true;
    for (const QFileInfo& entry : QDir(folder).entryInfoList(every)) {
        const QString path = entry.filePath();
        isEmpty &= entry.isDir() && !entry.isSymLink() ? QDir(path).removeRecursively() : QFile::remove(path);
    }
    return isEmpty;
}

} // namespace

bool CreateDirectoryTree(const QCString& directory)
{
    const QString path = QDir::cleanPath(ToLocalPath(directory));
    if (path.startsWith(CommonFolder() + '/'))
        return MakeSharedFolder(path);
    return QDir().mkpath(path);
}

bool CreateDirectoryPath(const QCString& filePath)
{
    return CreateDirectoryTree(QFileInfo(ToLocalPath(filePath)).path());
}

bool MoveFileCompat(const QCString& existing, const QCString& target, unsigned flags)
{
    const QString from = ToLocalPath(existing);
    const QString to = ToLocalPath(target);
    if (!(flags & ReplaceExisting))
        return QFile::rename(from, to);
    std::error_code error;
    std::filesystem::rename(QFile::encodeName(from).constData(), QFile::encodeName(to).constData(), error);
    // A rename fails between file systems, so the file is copied in that case.
    return !error || (CopyFile(from, to, true) && QFile::remove(from));
}

QCString GetApplicationFilePath()
{
    return QCoreApplication::applicationFilePath();
}

QCString GetInfoFileName(const QCString& path)
{
    const QString local = ToLocalPath(path);
    const int nameStart = local.lastIndexOf('/') + 1;
    return local.left(nameStart) + '.' + local.mid(nameStart) + QLatin1String(".info");
}

int CFileOperations::ShowMessage(const QString& text, int flags)
{
    return UserHooks::Ask({}, text, flags);
}

int CFileOperations::AskUser(const QString& text, int flags, const QString& fileName)
{
    return ShowMessage(QCString().FormatArgs(text, {fileName, QString()}), flags);
}

bool CFileOperations::TryOrAsk(const std::function<bool()>& action, const QString& failedText, const QString& fileName)
{
    while (!action()) {
        if (failedText.isEmpty())
            return false;
        const int answer =
            AskUser(failedText, UserHooks::IconExclamation | UserHooks::ButtonAbortRetryIgnore, fileName);
        if (answer != UserHooks::Retry)
            return answer == UserHooks::Ignore;
    }
    return true;
}

bool CFileOperations::CopyFileRetry(const QCString& existing, const QCString& target, bool failIfExists,
    const QString& failedText)
{
    const auto copy = [&] { return CopyFile(ToLocalPath(existing), ToLocalPath(target), !failIfExists); };
    return TryOrAsk(copy, failedText, existing);
}

bool CFileOperations::CopyDirectoryFiles(const QCString& sourceDir, const QCString& targetDir,
    const QString& listFailedText, const QString& copyFailedText)
{
    CFindFile find;
    if (!find.FindFirst(sourceDir + '/')) {
        if (!listFailedText.isEmpty())
            AskUser(listFailedText, UserHooks::IconStop | UserHooks::ButtonOk);
        return false;
    }
    do {
        const QString name = find.GetFileName();
        if (find.IsDots() || (find.IsDirectory() && !name.contains('.')))
            continue;
        if (!CopyFileRetry(find.GetFilePath(), targetDir + '/' + name, false, copyFailedText))
            return false;
    } while (find.FindNext());
    return true;
}

bool CFileOperations::DeleteDirectoryContents(const QCString& directory, const QString& failedText)
{
    // Qt takes an empty name for the current folder.
    if (directory.isEmpty())
        return false;
    return TryOrAsk([&] { return EmptyFolder(ToLocalPath(directory)); }, failedText, {});
}
