#pragma once

#include <QProcess>

namespace ZnInternet {

// Starts a program from a command line, which the base library splits; no shell is involved. A program that is still
// running is killed when this object is destroyed.
class CCreateProcess
{
public:
    // Once a variable is set, the program sees only those that were set here. Otherwise it inherits the caller's.
    void SetVariable(const QString& name, const QString& value) { m_environment.insert(name, value); }
    // When on, ReadOutput returns what the program prints, errors included. When off, it prints where the caller does.
    void SetCaptureOutput(bool on) { m_capturesOutput = on; }

    // On failure GetLastError tells why.
    [[nodiscard]] bool Start(const QString& commandLine);
    QString GetLastError() const { return m_lastError; }

    // Returns false when the program is still running after that time.
    bool WaitForFinished(int msecs);
    int GetExitCode() const { return m_process.exitCode(); }
    QByteArray ReadOutput() { return m_process.readAllStandardOutput(); }

private:
    QProcess m_process;
    QProcessEnvironment m_environment;
    bool m_capturesOutput = false;
    QString m_lastError;
};

} // namespace ZnInternet
