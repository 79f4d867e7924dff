#pragma once

#include "base/strings/QCString.h"

#include <QStringList>

#include <memory>

class QProcess;

// Starts one program, or hands a document to the desktop. Command lines are split by
// BuildArgumentList; no shell reads them. Belongs to the thread that made it. A
// program that Start began and that still runs is killed with this object.
class CCreateProcess
{
public:
    CCreateProcess();
    virtual ~CCreateProcess();

    // Files in place of the program's standard input and output; for the next Start.
    bool SetStandardInputFile(const QString& path);
    bool SetStandardOutputFile(const QString& path);
    // For the next Start as well: the program's errors go where its output goes.
    void MergeErrorsIntoOutput() { m_mergesErrors = true; }

    // False when the program can't be started. An empty folder means the caller's own.
    [[nodiscard]] bool Start(const QString& program, const QString& arguments, const QString& workingDirectory);

    // Starts a program that outlives this one, on its own standard input and output.
    [[nodiscard]] bool StartDetached(const QString& program, const QString& arguments, const QString& workingDirectory);
    qint64 GetProcessId() const { return m_processId; }

    bool WaitForReadyRead(int msecs);
    // Waits for the started program, -1 without limit, and keeps its exit code. Always 1.
    int WaitForFinished(int msecs);
    int GetExitCode() const { return m_exitCode; }
    // What the started program wrote while it was waited for, unless that went into a file.
    QByteArray TakeOutput();

    // Opens an address, or a file of this machine, with what the desktop has for it.
    // GUI thread.
    [[nodiscard]] bool ShellOpen(const QString& document);

    // Spaces separate, double quotes keep them; an empty pair of quotes is an empty
    // argument. No escape character; an open quote runs to the end.
    static void BuildArgumentList(const QString& commandLine, QStringList& list);

private:
    bool IsOnProcessThread() const;

    int m_exitCode = 0;
    std::unique_ptr<QProcess> m_process;
    QCString m_standardInputFile;
    QCString m_standardOutputFile;
    bool m_mergesErrors = false;
    qint64 m_processId = 0;
};
