#pragma once

#include "sample-school/service/Service.h"

#include <QObject>
#include <QSocketNotifier>

// Reads commands from standard input, one a line, and answers each with "ok" or "?".
class Control : public QObject
{
    Q_OBJECT

public:
    // The service must outlive this object.
    explicit Control(Service& service);

Q_SIGNALS:
    void Closed();

private:
    void Read();
    bool Obey(const QString& command);

    Service& m_service;
    QSocketNotifier m_notifier;
    QByteArray m_received;
};
