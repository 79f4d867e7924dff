#pragma once

#include <QByteArray>
#include <QString>

#include <curl/curl.h>

#include <functional>
#include <memory>

class CHttpConnection;

// Holds what the connections and requests of one caller share, and must outlive them. Every failure on the way to a
// server goes through ThrowError.
class CHttpSession
{
public:
    explicit CHttpSession(const QByteArray& agent);

    const QByteArray& GetAgent() const { return m_agent; }
    int GetContext() const { return 1; }
    int GetLastError() const { return m_lastError; }
    CURLM* GetHandle() const { return m_handle.get(); }

    // The function is called at every step of a transfer, and ten times a second while the line is silent.
    void SetStopCheck(std::function<bool()> isStopped) { m_isStopped = std::move(isStopped); }
    bool IsStopped() const { return m_isStopped && m_isStopped(); }

    // This doesn't contact the server yet; the first request does.
    std::unique_ptr<CHttpConnection> Connect(const QString& server, quint16 port);

    // Throws a CInternetException. The description adds what is known beyond the code.
    [[noreturn]] void ThrowError(int code, const QString& description = {});

private:
    struct MultiDeleter
    {
        void operator()(CURLM* handle) const { curl_multi_cleanup(handle); }
    };

    QByteArray m_agent;
    std::unique_ptr<CURLM, MultiDeleter> m_handle;
    std::function<bool()> m_isStopped;
    int m_lastError = 0;
};
