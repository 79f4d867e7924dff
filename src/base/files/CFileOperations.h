#pragma once

#include "base/strings/QCString.h"

#include <functional>

// Whole files and folders. Everything reports by its result; nothing throws.

// True when the folder exists afterwards. Missing ones above it are made too; those in
// the folder that all users share are open to everybody.
bool CreateDirectoryTree(const QCString& directory);
// The same for the folder that is to hold filePath.
bool CreateDirectoryPath(const QCString& filePath);

constexpr unsigned ReplaceExisting = 1;
// Replaces a file only with the flag ReplaceExisting, and then at once: the old file
// stays whole until the new one is.
bool MoveFileCompat(const QCString& existing, const QCString& target, unsigned flags);

QCString GetApplicationFilePath();
// The hidden companion of a file: folder/.name.info.
QCString GetInfoFileName(const QCString& path);

// Operations that ask the user what to do about a failure, on the GUI thread. A question's
// text has %1 where the file's name goes. Without a text, the failure is the answer.
class CFileOperations
{
public:
    virtual ~CFileOperations() = default;

    // Flags and answers as in UserHooks.
    virtual int ShowMessage(const QString& text, int flags);
    int AskUser(const QString& text, int flags, const QString& fileName = {});

    // True also when the user chose to go without the file.
    bool CopyFileRetry(const QCString& existing, const QCString& target, bool failIfExists, const QString& failedText);

    // Copies the files of sourceDir into targetDir, which must exist, and replaces those
    // of the same name. Folders without a dot in their name are passed over, others count
    // as files that can't be copied.
    bool CopyDirectoryFiles(const QCString& sourceDir, const QCString& targetDir, const QString& listFailedText,
        const QString& copyFailedText);

    // Removes everything in the folder, but not what links in it lead to. True when
    // nothing is left or the user takes it as it is.
    bool DeleteDirectoryContents(const QCString& directory, const QString& failedText);

private:
    bool TryOrAsk(const std::function<bool()>& action, const QString& failedText, const QString& fileName);
};
