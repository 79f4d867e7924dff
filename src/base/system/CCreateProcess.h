#pragma once

#include "base/strings/QCString.h"

#include <QStringList>

#include <memory>

class QProcess;

// Starts a program, or hands a document to the desktop. Command lines are split by BuildArgumentList and never reach a
// shell. A program begun with Start must be waited for on the same thread, and is killed when this object is destroyed.
class CCreateProcess
{
public:
    CCreateProcess();
    virtual ~CCreateProcess();

    // These redirect the standard input or output of the next Start to a file.
    bool SetStandardInputFile(const QString& path);
    bool SetStandardOutputFile(const QString& path);
    // Makes the next Start send the program's standard error wherever its standard output goes.
    void MergeErrorsIntoOutput() { m_mergesErrors = true; }

    // Returns false when the program can't be started. An empty workingDirectory means the current one.
    [[nodiscard]] bool Start(const QString& program, const QString& arguments, const QString& workingDirectory);

    // Starts a program that keeps running after this one has ended. The redirections above don't apply to it.
    [[nodiscard]] bool StartDetached(const QString& program, const QString& arguments, const QString& workingDirectory);
    qint64 GetProcessId() const { return m_processId; }

    bool WaitForReadyRead(int msecs);
    // Waits at most msecs (-1: without limit) for the started program and keeps its exit code. It returns 1 even after
    // a timeout, so the result says nothing about success.
    int WaitForFinished(int msecs);
    int GetExitCode() const { return m_exitCode; }
    // Returns the standard output collected so far; nothing when the output was redirected to a file.
    QByteArray TakeOutput();

    // Opens a URL or a local file in the desktop's default application. Call it on the GUI thread.
    [[nodiscard]] bool ShellOpen(const QString& document);

    // Splits a command line at spaces outside double quotes. An empty pair of quotes is an empty argument, an unclosed
    // quote runs to the end, and there is no escape character.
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
