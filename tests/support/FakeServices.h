#pragma once

#include "platform/services/ServiceManager.h"

#include <QMap>

// A service manager in memory. A test makes it fail through the public members.
class FakeServices : public ServiceManager
{
public:
    bool IsAvailable() override { return isAvailable; }

    Error Query(const QString& name, Status& status) override
    {
        if (!services.contains(name))
            return NoSuchService;
        status = services.value(name);
        // A stopping service is reported as stopping once, and as stopped after that.
        if (status.state == State::Stopping && endsWhenStopped)
            services[name] = {State::Stopped, status.startType, 0};
        return NoError;
    }
    Error Start(const QString& name) override
    {
        if (services[name].state != State::Stopped)
            return AlreadyRunning;
        return Change(name, State::Running);
    }
    Error Stop(const QString& name) override { return Change(name, State::Stopping); }
    Error Pause(const QString& name) override { return Change(name, State::Paused); }
    Error Continue(const QString& name) override { return Change(name, State::Running); }
    Error Create(const Definition& definition) override
    {
        services[definition.name].startType = definition.startType;
        return failure;
    }
    Error Delete(const QString& name) override { return services.remove(name) ? failure : NoSuchService; }
    Error SetDescription(const QString&, const QString&) override { return failure; }

    bool isAvailable = true;
    bool endsWhenStopped = true;
    // The result of every operation that starts, stops, creates or changes a service.
    Error failure = NoError;
    QMap<QString, Status> services;

private:
    Error Change(const QString& name, State state)
    {
        if (failure == NoError)
            services[name].state = state;
        return failure;
    }
};
