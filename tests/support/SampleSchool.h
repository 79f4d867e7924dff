#pragma once

#include <QProcess>
#include <QTemporaryDir>

// Runs the sample school for a test, and makes its deployment settings those of the test's
// process as long as it lives.
class SampleSchool
{
public:
    SampleSchool() = default;
    ~SampleSchool();

    // A second time: with the state of the first.
    bool Start();
    void Stop();
    // Sends a command to the school; true when it says "ok".
    bool Command(const QByteArray& command);
    // What the school keeps, for example "requests.log".
    QByteArray ReadStateFile(const QString& name) const;

private:
    QTemporaryDir m_folder;
    QProcess m_process;
};
