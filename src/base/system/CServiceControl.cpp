#include "base/system/CServiceControl.h"

#include "base/core/SystemErrors.h"

#include <QDeadlineTimer>
#include <QThread>

#include <cerrno>

namespace {

constexpr const char* KindNames[] = {"Success", "OpenScManager", "CreateService", "OpenService", "DeleteService",
    "CloseService", "StartService", "ControlService", "NotSupported", "InvalidImplementation", "InvalidHandle",
    "AccessDenied", "InvalidParameter", "InvalidLevel", "ShutdownInProgress", "OpenProcess", "UnknownError"};

QString KindName(int kind)
{
    const bool isKnown = kind >= 0 && kind < static_cast<int>(std::size(KindNames));
    return QString::fromLatin1(isKnown ? KindNames[kind] : "Unknow");
}

QString ErrorText(unsigned error)
{
    switch (error) {
    case ServiceManager::Refused: return QStringLiteral("Access denied");
    case ServiceManager::InvalidParameter: return QStringLiteral("Invalid parameter");
    case ServiceManager::AlreadyRunning: return QStringLiteral("The service runs already");
    case ServiceManager::Disabled: return QStringLiteral("The service is disabled");
    case ServiceManager::NoSuchService: return QStringLiteral("There is no such service");
    case ServiceManager::Failed: return QStringLiteral("The service manager failed");
    default: return GetSystemErrorText(error);
    }
}

} // namespace

CServiceControl::CServiceControl(ServiceManager& manager, const QString& serviceName) : m_manager(manager)
{
    m_definition.name = serviceName;
}

CServiceResult CServiceControl::Finish(CServiceResult::Kind failureKind, unsigned error)
{
    if (error == ServiceManager::NoError)
        return {};
    m_lastFailure = {failureKind, error};
    return m_lastFailure;
}

CServiceResult CServiceControl::Open()
{
    if (m_isOpen)
        return {};
    if (!m_manager.IsAvailable())
        return Finish(CServiceResult::OpenScManager, ServiceManager::Failed);
    ServiceManager::Status status;
    const CServiceResult result = Finish(CServiceResult::OpenService, m_manager.Query(m_definition.name, status));
    m_isOpen = result.IsSuccess();
    return result;
}

CServiceResult CServiceControl::Close()
{
    m_isOpen = false;
    return {};
}

bool CServiceControl::Exists()
{
    return Open().systemError != ServiceManager::NoSuchService;
}

CServiceResult CServiceControl::Run(Operation operation, CServiceResult::Kind failureKind)
{
    const CServiceResult opened = Open();
    return opened.IsSuccess() ? Finish(failureKind, (m_manager.*operation)(m_definition.name)) : opened;
}

CServiceResult CServiceControl::Start()
{
    return Run(&ServiceManager::Start, CServiceResult::StartService);
}

CServiceResult CServiceControl::Pause()
{
    return Run(&ServiceManager::Pause, CServiceResult::ControlService);
}

CServiceResult CServiceControl::Continue()
{
    return Run(&ServiceManager::Continue, CServiceResult::ControlService);
}

CServiceResult CServiceControl::Delete()
{
    return Run(&ServiceManager::Delete, CServiceResult::DeleteService);
}

CServiceResult CServiceControl::Stop(int waitMs, int sleepMs)
{
    if (waitMs != 0) {
        qint64 processId = 0;
        const CServiceResult queried = GetProcessId(processId);
        if (!queried.IsSuccess())
            return queried;
        if (processId == 0)
            return m_lastFailure = {CServiceResult::OpenProcess, 0};
    }
    const CServiceResult stopped = Run(&ServiceManager::Stop, CServiceResult::ControlService);
    if (waitMs == 0 || !stopped.IsSuccess())
        return stopped;
    const CServiceResult ended = WaitForEnd(waitMs);
    QThread::msleep(static_cast<unsigned long>(sleepMs));
    return ended;
}

CServiceResult CServiceControl::WaitForEnd(int waitMs)
{
    constexpr unsigned long SliceMs = 20;
    const QDeadlineTimer deadline(waitMs);
    for (;;) {
        ServiceManager::State state;
        const CServiceResult queried = GetCurrentState(state);
        if (!queried.IsSuccess() || state == ServiceManager::State::Stopped)
            return queried;
        if (deadline.hasExpired())
            return Finish(CServiceResult::ControlService, ETIMEDOUT);
        QThread::msleep(SliceMs);
    }
}

CServiceResult CServiceControl::QueryStatus(ServiceManager::Status& status)
{
    const CServiceResult opened = Open();
    if (!opened.IsSuccess())
        return opened;
    const unsigned error = m_manager.Query(m_definition.name, status);
    return Finish(error == ServiceManager::Refused ? CServiceResult::AccessDenied : CServiceResult::Unknown, error);
}

CServiceResult CServiceControl::GetCurrentState(ServiceManager::State& state)
{
    ServiceManager::Status status;
    const CServiceResult result = QueryStatus(status);
    state = status.state;
    return result;
}

CServiceResult CServiceControl::GetStartType(ServiceManager::StartType& startType)
{
    ServiceManager::Status status;
    const CServiceResult result = QueryStatus(status);
    startType = status.startType;
    return result;
}

CServiceResult CServiceControl::GetProcessId(qint64& processId)
{
    ServiceManager::Status status;
    const CServiceResult result = QueryStatus(status);
    processId = status.processId;
    return result;
}

CServiceResult CServiceControl::Create(const QString& programPath, const QString& serviceName,
    const QString& displayName)
{
    m_definition.commandLine = programPath;
    m_definition.name = serviceName;
    m_definition.description = displayName;
    return Create();
}

CServiceResult CServiceControl::Create()
{
    if (!m_manager.IsAvailable())
        return Finish(CServiceResult::OpenScManager, ServiceManager::Failed);
    const CServiceResult result = Finish(CServiceResult::CreateService, m_manager.Create(m_definition));
    m_isOpen = result.IsSuccess();
    return result;
}

CServiceResult CServiceControl::SetDescription(const QString& text)
{
    const CServiceResult opened = Open();
    return opened.IsSuccess() ? Finish(CServiceResult::NotSupported, m_manager.SetDescription(m_definition.name, text))
                              : opened;
}

QCString CServiceControl::ToText(const CServiceResult& result)
{
    const QString name = KindName(result.kind);
    if (result.systemError == 0)
        return name;
    return name + QStringLiteral(" SystemErrorInfo %1= 0x%2 : ").arg(result.systemError).arg(result.systemError, 0, 16)
           + ErrorText(result.systemError);
}
