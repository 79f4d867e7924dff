#pragma once

#include "platform/services/ServiceManager.h"

#include <QDBusConnection>

// Controls the services of systemd over D-Bus.
class SystemdServices : public ServiceManager
{
public:
    SystemdServices();
    SystemdServices(const QDBusConnection& bus, const QString& unitFolder);

    bool IsAvailable() override;
    Error Query(const QString& name, Status& status) override;
    Error Start(const QString& name) override;
    Error Stop(const QString& name) override;
    Error Pause(const QString& name) override;
    Error Continue(const QString& name) override;
    Error Create(const Definition& definition) override;
    Error Delete(const QString& name) override;
    Error SetDescription(const QString& name, const QString& text) override;

private:
    Error Call(const QString& method, const QVariantList& arguments, QVariantList* answer = nullptr) const;
    Error Call(const QString& path, const QString& interface, const QString& method, const QVariantList& arguments,
        QVariantList* answer) const;
    Error WriteUnitFile(const QString& path, const QString& text) const;

    const QDBusConnection m_bus;
    const QString m_unitFolder;
};
