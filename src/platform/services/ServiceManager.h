#pragma once

#include <QString>
#include <QStringList>

// The interface to the program that runs the machine's services. Service names are given without a suffix such as
// ".service". Calls block, and only one thread at a time may make them.
class ServiceManager
{
public:
    enum Error : unsigned {
        NoError = 0,
        Refused = 5,
        InvalidParameter = 87,
        AlreadyRunning = 1056,
        Disabled = 1058,
        NoSuchService = 1060,
        Failed = 1359,
    };

    enum class State { Stopped = 1, Starting = 2, Stopping = 3, Running = 4, Paused = 7 };
    enum class StartType { Automatic = 2, OnDemand = 3, Disabled = 4 };

    struct Status
    {
        State state = State::Stopped;
        StartType startType = StartType::OnDemand;
        qint64 processId = 0;
    };

    struct Definition
    {
        QString name;
        QString description;
        QString commandLine;
        StartType startType = StartType::OnDemand;
        // These services must be running before this one starts.
        QStringList dependencies;
    };

    virtual ~ServiceManager() = default;

    virtual bool IsAvailable() = 0;
    virtual Error Query(const QString& name, Status& status) = 0;
    // Start and Stop return before the service has finished starting or stopping.
    virtual Error Start(const QString& name) = 0;
    virtual Error Stop(const QString& name) = 0;
    virtual Error Pause(const QString& name) = 0;
    virtual Error Continue(const QString& name) = 0;

    // These three need an administrator's rights.
    virtual Error Create(const Definition& definition) = 0;
    virtual Error Delete(const QString& name) = 0;
    virtual Error SetDescription(const QString& name, const QString& text) = 0;
};
