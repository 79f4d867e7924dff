#pragma once

#include "base/core/CCheckClassDerivates.h"
#include "base/core/CReferenceObject.h"

#include <QMetaType>

// Base of the messages that a CBasicWorker sends through its SendNotification signal.
class CWorkerNotification : public CReferenceObject, public CCheckClassDerivatesDebug
{
public:
    virtual int GetType() const { return 0; }
    // Returns a new copy, which the caller owns; null when this kind of notification can't be copied.
    virtual CWorkerNotification* Clone() const { return nullptr; }
};

// Reports that a worker's cycle has begun or ended, or that its loop has ended.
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

// Carries a notification through queued signals. A notification that is a member of its worker is cloned, so that
// another thread never sees the worker's own object.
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
