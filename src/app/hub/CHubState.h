#pragma once

#include "app/hub/CAwaitedDownloads.h"
#include "sync/CHubStatus.h"
#include "sync/CSyncHost.h"

#include <QMutex>

#include <atomic>

// What the hub's threads share. Any thread may call everything.
class CHubState
{
public:
    CHubStatus GetStatus() const { return m_status; }
    bool IsClosing() const { return m_status == CHubStatus::Closing; }
    // Goes from Started to Loaded. False when the status was no longer Started.
    bool SetLoaded()
    {
        CHubStatus started = CHubStatus::Started;
        return m_status.compare_exchange_strong(started, CHubStatus::Loaded);
    }
    // False when the status was Closing already.
    bool SetClosing() { return m_status.exchange(CHubStatus::Closing) != CHubStatus::Closing; }

    // A step needs the store for itself: synchronisations end, and none begins, until the
    // step asks for its new load or gives up. Only the hub sets it.
    bool IsStopRequested() const { return m_isStopRequested; }
    void SetStopRequested(bool isRequested) { m_isStopRequested = isRequested; }
    bool MaySynchronize() const { return !IsClosing() && !IsStopRequested(); }

    CAwaitedDownloads& GetAwaitedDownloads() { return m_awaitedDownloads; }
    const CAwaitedDownloads& GetAwaitedDownloads() const { return m_awaitedDownloads; }

    // The hub renews this copy at every change of the login and of the shown user.
    CSyncIdentity GetIdentity() const { return Read(m_identity); }
    void SetIdentity(const CSyncIdentity& identity) { Write(m_identity, identity); }

    // The day that the screens asked for last.
    QDateTime GetReferenceDate() const { return Read(m_referenceDate); }
    void SetReferenceDate(const QDateTime& date) { Write(m_referenceDate, date); }

private:
    template<class T> T Read(const T& value) const
    {
        const QMutexLocker lock(&m_mutex);
        return value;
    }
    template<class T> void Write(T& value, const T& newValue)
    {
        const QMutexLocker lock(&m_mutex);
        value = newValue;
    }

    std::atomic<CHubStatus> m_status{CHubStatus::Started};
    std::atomic<bool> m_isStopRequested{false};
    CAwaitedDownloads m_awaitedDownloads;

    mutable QMutex m_mutex;
    CSyncIdentity m_identity;
    QDateTime m_referenceDate = QDateTime::currentDateTime();
};
