#pragma once

#include <QByteArrayList>
#include <QString>

#include <curl/curl.h>

#include <memory>

class CHttpSession;

struct HttpRequest
{
    QByteArray url;
    QByteArray verb;
    // A PEM file of certificates that are trusted besides the system's; empty for none.
    QByteArray certificateFile;
    // When set, the system's proxy is passed by.
    bool isDirect = false;
    QByteArrayList headers = {}; // "Name: value"
    // These limit, in milliseconds, how long connecting may take and how long no byte may move either way.
    int connectTimeout = 60 * 1000;
    int silenceTimeout = 300 * 1000;
};

// One exchange with a server through libcurl, driven by the caller, who writes the body in pieces and then reads the
// reply. Every call blocks until it is done. A failure, or a stop that the session asks for, is thrown as
// CInternetException.
class HttpTransfer
{
public:
    // A request without a body has a negative length. The session must outlive this object.
    HttpTransfer(CHttpSession& session, const HttpRequest& request, qint64 bodyLength = -1);
    ~HttpTransfer();
    HttpTransfer(const HttpTransfer&) = delete;
    HttpTransfer& operator=(const HttpTransfer&) = delete;

    // When the server has refused the request already, the bytes are dropped: the status
    // tells why.
    void Write(const char* bytes, qint64 count);
    // Call this after the whole body has been written.
    void WaitForHeaders();
    int GetStatus() const;
    // Returns the status line and the headers, each followed by CR LF, with an empty line at the end.
    const QByteArray& GetHeaders() const { return m_headers; }
    // Returns the number of bytes read, which is 0 at the end. The bytes aren't decoded.
    int Read(char* buffer, int size);

private:
    struct EasyDeleter
    {
        void operator()(CURL* handle) const { curl_easy_cleanup(handle); }
    };
    struct ListDeleter
    {
        void operator()(curl_slist* list) const { curl_slist_free_all(list); }
    };

    static size_t GiveBody(char* buffer, size_t size, size_t count, void* self);
    static size_t TakeHeader(char* line, size_t size, size_t count, void* self);
    static size_t TakeBody(char* bytes, size_t size, size_t count, void* self);

    void SetHeaders(const QByteArrayList& headers);
    void Resume();
    template<class Condition> void WaitUntil(Condition isReached);
    void Advance();
    qint64 CountMovedBytes() const;
    bool IsConnected() const;
    bool IsRefused() const { return m_hasHeaders && GetStatus() >= 300; }
    [[noreturn]] void Fail();

    CHttpSession& m_session;
    const QString m_server;
    std::unique_ptr<CURL, EasyDeleter> m_easy;
    std::unique_ptr<curl_slist, ListDeleter> m_headerList;
    char m_problem[CURL_ERROR_SIZE] = {};
    int m_silenceTimeout;

    bool m_isPaused = false;
    bool m_isDone = false;
    CURLcode m_result = CURLE_OK;

    const char* m_unsent = nullptr;
    qint64 m_unsentCount = 0;
    qint64 m_bodyLeft;

    QByteArray m_headers;
    bool m_hasHeaders = false;
    QByteArray m_received;
    int m_receivedStart = 0;
    qint64 m_receivedTotal = 0;
};
