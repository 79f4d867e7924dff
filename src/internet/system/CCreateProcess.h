#pragma once

#include <QProcess>

namespace ZnInternet {

// Starts a program from one command line, which the rules of the base library split; no
// shell reads it. A program that still runs is killed with this object.
class CCreateProcess
{
public:
    // The program sees these variables alone; without any, those of the caller.
    void SetVariable(const QString& name, const QString& value) { m_environment.insert(name, value); }
    // Whether ReadOutput gets what the program prints, its errors included; else that goes
    // where the caller's output does.
    void SetCaptureOutput(bool on) { m_capturesOutput = on; }

    // On failure GetLastError tells why.
    [[nodiscard]] bool Start(const QString& commandLine);
    QString GetLastError() const { return m_lastError; }

    // False when the program still runs after that time.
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
