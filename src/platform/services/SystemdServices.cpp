#include "platform/services/SystemdServices.h"

#include "platform/files/CommitFile.h"

#include <QDBusArgument>
#include <QDBusConnectionInterface>
#include <QDBusMessage>
#include <QDBusObjectPath>
#include <QDBusVariant>
#include <QDir>
#include <QFileInfo>

namespace {

constexpr QLatin1String Service("org.freedesktop.systemd1");
constexpr QLatin1String ManagerInterface("org.freedesktop.systemd1.Manager");
constexpr QLatin1String ServiceInterface("org.freedesktop.systemd1.Service");
constexpr QLatin1String UnitInterface("org.freedesktop.systemd1.Unit");
constexpr QLatin1String PropertiesInterface("org.freedesktop.DBus.Properties");

QString UnitOf(const QString& name)
{
    return name + QLatin1String(".service");
}

ServiceManager::Error ToError(const QString& name)
{
    if (name == QLatin1String("org.freedesktop.systemd1.NoSuchUnit"))
        return ServiceManager::NoSuchService;
    if (name == QLatin1String("org.freedesktop.systemd1.UnitMasked"))
        return ServiceManager::Disabled;
    if (name == QLatin1String("org.freedesktop.DBus.Error.AccessDenied")
        || name == QLatin1String("org.freedesktop.DBus.Error.InteractiveAuthorizationRequired"))
        return ServiceManager::Refused;
    return ServiceManager::Failed;
}

ServiceManager::State ToState(const QVariantMap& unit)
{
    const QString state = unit.value(QStringLiteral("ActiveState")).toString();
    if (unit.value(QStringLiteral("FreezerState")) == QLatin1String("frozen"))
        return ServiceManager::State::Paused;
    if (state == QLatin1String("activating"))
        return ServiceManager::State::Starting;
    if (state == QLatin1String("deactivating"))
        return ServiceManager::State::Stopping;
    if (state == QLatin1String("inactive") || state == QLatin1String("failed"))
        return ServiceManager::State::Stopped;
    return ServiceManager::State::Running;
}

ServiceManager::StartType ToStartType(const QVariantMap& unit)
{
    const QString state = unit.value(QStringLiteral("UnitFileState")).toString();
    if (state.startsWith(QLatin1String("masked")))
        return ServiceManager::StartType::Disabled;
    return state.startsWith(QLatin1String("enabled")) ? ServiceManager::StartType::Automatic
                                                      : ServiceManager::StartType::OnDemand;
}

// Makes the text fit for a unit file: one line, with "%" escaped.
QString UnitText(const QString& text)
{
    return text.simplified().replace('%', QLatin1String("%%"));
}

} // namespace

SystemdServices::SystemdServices() : SystemdServices(QDBusConnection::systemBus(), QStringLiteral(ZN_UNIT_FOLDER)) {}

SystemdServices::SystemdServices(const QDBusConnection& bus, const QString& unitFolder)
    : m_bus(bus), m_unitFolder(unitFolder)
{
}

bool SystemdServices::IsAvailable()
{
    return m_bus.isConnected() && m_bus.interface()->isServiceRegistered(Service);
}

ServiceManager::Error SystemdServices::Call(const QString& method, const QVariantList& arguments,
    QVariantList* answer) const
{
    return Call(QStringLiteral("/org/freedesktop/systemd1"), ManagerInterface, method, arguments, answer);
}

ServiceManager::Error SystemdServices::Call(const QString& path, const QString& interface, const QString& method,
    const QVariantList& arguments, QVariantList* answer) const
{
    QDBusMessage call = QDBusMessage::createMethodCall(Service, path, interface, method);
    call.setArguments(arguments);
    const QDBusMessage reply = m_bus.call(call);
    if (reply.type() != QDBusMessage::ReplyMessage)
        return ToError(reply.errorName());
    if (answer)
        *answer = reply.arguments();
    return answer && answer->isEmpty() ? Failed : NoError;
}

ServiceManager::Error SystemdServices::Query(const QString& name, Status& status)
{
    QVariantList answer;
    if (const Error error = Call(QStringLiteral("LoadUnit"), {UnitOf(name)}, &answer))
        return error;
    const QString path = answer.first().value<QDBusObjectPath>().path();

    if (const Error error = Call(path, PropertiesInterface, QStringLiteral("GetAll"), {UnitInterface}, &answer))
        return error;
    const auto unit = qdbus_cast<QVariantMap>(answer.first());
    if (unit.value(QStringLiteral("LoadState")) == QLatin1String("not-found"))
        return NoSuchService;

    if (const Error error = Call(path, PropertiesInterface, QStringLiteral("Get"),
            {ServiceInterface, QStringLiteral("MainPID")}, &answer))
        return error;
    status.processId = answer.first().value<QDBusVariant>().variant().toLongLong();
    status.state = ToState(unit);
    status.startType = ToStartType(unit);
    return NoError;
}

ServiceManager::Error SystemdServices::Start(const QString& name)
{
    // systemd takes the start of a running service for a success.
    Status status;
    if (const Error error = Query(name, status))
        return error;
    if (status.state != State::Stopped && status.state != State::Stopping)
        return AlreadyRunning;
    return Call(QStringLiteral("StartUnit"), {UnitOf(name), QStringLiteral("replace")});
}

ServiceManager::Error SystemdServices::Stop(const QString& name)
{
    return Call(QStringLiteral("StopUnit"), {UnitOf(name), QStringLiteral("replace")});
}

ServiceManager::Error SystemdServices::Pause(const QString& name)
{
    return Call(QStringLiteral("FreezeUnit"), {UnitOf(name)});
}

ServiceManager::Error SystemdServices::Continue(const QString& name)
{
    return Call(QStringLiteral("ThawUnit"), {UnitOf(name)});
}

ServiceManager::Error SystemdServices::WriteUnitFile(const QString& path, const QString& text) const
{
    QSaveFile file(path);
    if (!QDir().mkpath(QFileInfo(path).path()) || !file.open(QFile::WriteOnly))
        return Refused;
    file.write(text.toUtf8());
    return CommitFile(file) ? Call(QStringLiteral("Reload"), {}) : Failed;
}

ServiceManager::Error SystemdServices::Create(const Definition& definition)
{
    // Disabled would mean masking the unit, and a mask takes the place of the unit file that is written here.
    if (definition.name.isEmpty() || definition.name.contains('/') || definition.startType == StartType::Disabled)
        return InvalidParameter;
    QString needed;
    for (const QString& dependency : definition.dependencies)
        needed += QStringLiteral("Requires=%1\nAfter=%1\n").arg(UnitText(UnitOf(dependency)));
    const QString text = QStringLiteral("[Unit]\nDescription=%1\n%2\n[Service]\nExecStart=%3\n\n"
                                        "[Install]\nWantedBy=multi-user.target\n")
                             .arg(UnitText(definition.description), needed, UnitText(definition.commandLine));
    const Error error = WriteUnitFile(m_unitFolder + '/' + UnitOf(definition.name), text);
    if (error || definition.startType != StartType::Automatic)
        return error;
    return Call(QStringLiteral("EnableUnitFiles"), {QStringList{UnitOf(definition.name)}, false, false});
}

ServiceManager::Error SystemdServices::Delete(const QString& name)
{
    const QString path = m_unitFolder + '/' + UnitOf(name);
    if (!QFile::exists(path))
        return NoSuchService;
    if (const Error error = Call(QStringLiteral("DisableUnitFiles"), {QStringList{UnitOf(name)}, false}))
        return error;
    if (!QFile::remove(path))
        return Refused;
    QDir(path + QLatin1String(".d")).removeRecursively();
    return Call(QStringLiteral("Reload"), {});
}

ServiceManager::Error SystemdServices::SetDescription(const QString& name, const QString& text)
{
    return WriteUnitFile(m_unitFolder + '/' + UnitOf(name) + QLatin1String(".d/description.conf"),
        QStringLiteral("[Unit]\nDescription=%1\n").arg(UnitText(text)));
}
