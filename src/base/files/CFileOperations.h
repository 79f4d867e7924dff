#pragma once

#include "base/strings/QCString.h"

#include <functional>

// Operations on whole files and folders. They report failure through their result and never throw.

// Creates the folder and any missing parents; true when it exists afterwards. Folders below the one that all users
// share are made open to everybody.
[[nodiscard]] bool CreateDirectoryTree(const QCString& directory);
// Creates the folder that is to hold filePath, as CreateDirectoryTree does.
[[nodiscard]] bool CreateDirectoryPath(const QCString& filePath);

constexpr unsigned ReplaceExisting = 1;
// Moves a file. An existing target is replaced only with the flag ReplaceExisting, and stays whole until the new file
// is complete.
[[nodiscard]] bool MoveFileCompat(const QCString& existing, const QCString& target, unsigned flags);

QCString GetApplicationFilePath();
// Returns the path of a file's hidden companion: "folder/.name.info" for "folder/name".
QCString GetInfoFileName(const QCString& path);

// File operations that ask the user what to do about a failure, and so belong on the GUI thread. In the text of a
// question, %1 stands for the file's name. With an empty text nobody is asked and the operation just fails.
class CFileOperations
{
public:
    virtual ~CFileOperations() = default;

    // The flags and the result are those of UserHooks::Ask.
    virtual int ShowMessage(const QString& text, int flags);
    int AskUser(const QString& text, int flags, const QString& fileName = {});

    // Also returns true when the copy failed and the user chose to ignore that.
    [[nodiscard]] bool CopyFileRetry(const QCString& existing, const QCString& target, bool failIfExists,
        const QString& failedText);

    // Copies the files of sourceDir into targetDir, which must exist, and replaces files of the same name. Subfolders
    // are skipped, but a subfolder with a dot in its name is treated as a file that can't be copied.
    [[nodiscard]] bool CopyDirectoryFiles(const QCString& sourceDir, const QCString& targetDir,
        const QString& listFailedText, const QString& copyFailedText);

    // Empties the folder without following links. Returns true when nothing is left, or when the user chose to ignore
    // what is left.
    [[nodiscard]] bool DeleteDirectoryContents(const QCString& directory, const QString& failedText);

private:
    bool TryOrAsk(const std::function<bool()>& action, const QString& failedText, const QString& fileName);
};
