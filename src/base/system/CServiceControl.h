#pragma once

#include "base/strings/QCString.h"
#include "platform/services/ServiceManager.h"

// The result of an operation on a service: the step that failed, and the system's error number (0 for none).
struct CServiceResult
{
    enum Kind {
        Success = 0,
        OpenScManager = 1,
        CreateService = 2,
        OpenService = 3,
        DeleteService = 4,
        CloseService = 5,
        StartService = 6,
        ControlService = 7,
        NotSupported = 8,
        InvalidImplementation = 9,
        InvalidHandle = 10,
        AccessDenied = 11,
        InvalidParameter = 12,
        InvalidLevel = 13,
        ShutdownInProgress = 14,
        OpenProcess = 15,
        UnknownError = 16,
        Unknown = 17,
    };

    int kind = Success;
    unsigned systemError = 0;

    bool IsSuccess() const { return kind == Success; }
};

// Starts, stops, queries and registers one service of the machine. Operations block, and open the service first when
// needed. The manager must outlive this object. Not thread-safe.
class CServiceControl
{
public:
    explicit CServiceControl(ServiceManager& manager, const QString& serviceName = {});

    CServiceResult Open();
    CServiceResult Close();
    // False only when the machine has no such service.
    bool Exists();

    CServiceResult Start();
    // When waitMs isn't 0, this waits at most that long for the service to end, and then sleeps for sleepMs.
    CServiceResult Stop(int waitMs = 0, int sleepMs = 0);
    CServiceResult Pause();
    CServiceResult Continue();

    CServiceResult QueryStatus(ServiceManager::Status& status);
    CServiceResult GetCurrentState(ServiceManager::State& state);
    CServiceResult GetStartType(ServiceManager::StartType& startType);
    CServiceResult GetProcessId(qint64& processId);

    // Registers the service with what the constructor and the setters were given.
    CServiceResult Create();
    CServiceResult Create(const QString& programPath, const QString& serviceName, const QString& displayName);
    void SetProgramPath(const QString& path) { m_definition.commandLine = path; }
    void SetDisplayName(const QString& name) { m_definition.description = name; }
    void SetStartType(ServiceManager::StartType startType) { m_definition.startType = startType; }
    void SetDependencies(const QStringList& services) { m_definition.dependencies = services; }
    CServiceResult SetDescription(const QString& text);
    CServiceResult Delete();

    const CServiceResult& GetLastFailure() const { return m_lastFailure; }
    // Describes a result for a log, for example "StartService SystemErrorInfo 1056= 0x420 : ...".
    static QCString ToText(const CServiceResult& result);

private:
    using Operation = ServiceManager::Error (ServiceManager::*)(const QString& name);

    CServiceResult Finish(CServiceResult::Kind failureKind, unsigned error);
    CServiceResult Run(Operation operation, CServiceResult::Kind failureKind);
    CServiceResult WaitForEnd(int waitMs);

    ServiceManager& m_manager;
    ServiceManager::Definition m_definition;
    bool m_isOpen = false;
    CServiceResult m_lastFailure;
};
