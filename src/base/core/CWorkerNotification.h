#pragma once

#include "base/core/CCheckClassDerivates.h"
#include "base/core/CReferenceObject.h"

#include <QMetaType>

// What a worker tells its receivers.
class CWorkerNotification : public CReferenceObject, public CCheckClassDerivatesDebug
{
public:
    virtual int GetType() const { return 0; }
    // An object of its own with the same content, or null.
    virtual CWorkerNotification* Clone() const { return nullptr; }
};

class CWorkerNotificationStatus : public CWorkerNotification
{
public:
    enum Status { NotStarted = 0, CycleRuns = 1, CycleEnded = 2, LoopEnded = 3 };

    static constexpr int Type = 1;

    explicit CWorkerNotificationStatus(Status status = NotStarted) : m_status(status) {}

    int GetType() const override { return Type; }
    CWorkerNotification* Clone() const override { return new CWorkerNotificationStatus(m_status); }
    Status GetStatus() const { return m_status; }
    void SetStatus(Status status) { m_status = status; }

private:
    Status m_status;
};

// Carries a notification through queued signals. One that is embedded in its worker is
// cloned, so that another thread never sees the worker's own object.
class CWorkerNotificationHolder
{
public:
    CWorkerNotificationHolder() = default;
    CWorkerNotificationHolder(CWorkerNotification* notification) : m_notification(Own(notification)) {}

    CWorkerNotification* get() const { return m_notification.get(); }
    CWorkerNotification* operator->() const { return get(); }
    explicit operator bool() const { return get() != nullptr; }

private:
    static CWorkerNotification* Own(CWorkerNotification* notification)
    {
        const bool isEmbedded = notification && (notification->GetReferenceWord() & CReferencer::NoDeleteMarker);
        return isEmbedded ? notification->Clone() : notification;
    }

    CReferencePtr<CWorkerNotification> m_notification;
};

Q_DECLARE_METATYPE(CWorkerNotificationHolder)
