#pragma once

#include <QObject>

#include <atomic>

class CSyncHost;
struct CSyncIdentity;

// Fetches photos, one after the other, on the thread that its owner gave it.
class CStudentPhotoProviderWorker : public QObject
{
    Q_OBJECT
public:
    // The host isn't owned.
    explicit CStudentPhotoProviderWorker(CSyncHost& host) : m_host(host) {}

    // False, and the old photo stays, when the service has none or doesn't answer.
    [[nodiscard]] bool Download(int student, const QString& to, const CSyncIdentity& identity);
    // Ends the transfer that is under way, and all later ones. Any thread.
    void Stop() { m_isStopped = true; }

private:
    CSyncHost& m_host;
    std::atomic<bool> m_isStopped{false};
};
