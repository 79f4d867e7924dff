#pragma once

#include "internet/CErrorInfo.h"
#include "internet/request/CHttpPostFiles.h"
#include "internet/request/CHttpPostNotify.h"
#include "internet/request/HttpSettings.h"
#include "internet/response/ResponseHeaders.h"
#include "internet/transport/CHttpConnection.h"
#include "internet/transport/CHttpFile.h"
#include "internet/transport/CHttpSession.h"

// The state behind one CHttp. It sends the request and keeps it open for reading the reply.
class CZnHttpData : public CHttpPostNotify
{
public:
    HttpSettings settings;
    CHttpPostFiles posts;
    QStringList extractedFiles;

    // Makes the request a POST.
    void SwitchToPosting();
    CHttpResult Open();

    // Returns null before Open, and after an Open that couldn't get a reply.
    CHttpFile* GetRequest() const { return m_request.get(); }
    // Returns the headers of the current reply.
    ResponseHeaders& GetResponse();
    // Returns null when the caller set no progress object.
    CProgressInfo* GetProgress() const { return settings.progress; }

    ZnInternet::CErrorInfo& GetErrorInfo() { return m_errorInfo; }
    const ZnInternet::CErrorInfo& GetErrorInfo() const { return m_errorInfo; }
    int GetLastStatus() const { return m_lastStatus; }
    // Records a caught exception and deletes it. A stop that the caller asked for isn't recorded as a failure.
    CHttpResult Record(const ZentaException::CException* failure);

    void OnDataSent(qint64 count) override;

private:
    CHttpResult Connect();
    CHttpResult SendRequest();
    CHttpResult AddRequestHeaders();
    CHttpResult SendWithoutBody();
    CHttpResult SendBody();
    CHttpResult SetCredentials();
    bool IsLoginAsked();

    std::unique_ptr<CHttpSession> m_session;
    std::unique_ptr<CHttpConnection> m_connection;
    std::unique_ptr<CHttpFile> m_request;
    ResponseHeaders m_response;
    ZnInternet::CErrorInfo m_errorInfo;
    int m_lastStatus = 0;
    qint64 m_bytesSent = 0;
};
