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

    // Starts the school. After Stop, it starts again with the state that the first run left.
    bool Start();
    void Stop();
    // Sends a command to the school; true when it says "ok".
    bool Command(const QByteArray& command);
    // Returns a file of the school's state folder, for example "requests.log".
    QByteArray ReadStateFile(const QString& name) const;

private:
    QTemporaryDir m_folder;
    QProcess m_process;
};
