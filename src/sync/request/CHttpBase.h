#pragma once

#include "base/files/CZnErrorData.h"
#include "internet/CHttp.h"
#include "platform/deployment/DeploymentSettings.h"
#include "sync/request/CRequestPatience.h"

class CProgressInfo;
struct CLoginData;

namespace Zadeve {
struct CUserNoQObject;
}

// One conversation with the web service: the derived class says what is asked, this one
// opens the connection, fetches the reply and tells why something failed. Made for a
// single request, on the thread that runs it. Where the service is and which keys it wants
// comes from the deployment settings; without them every Open fails.
class CHttpBase
{
public:
    virtual ~CHttpBase();
    CHttpBase(const CHttpBase&) = delete;
    CHttpBase& operator=(const CHttpBase&) = delete;

    void SetPatience(const CRequestPatience& patience);
    // The progress object isn't owned.
    void SetProgressInfo(CProgressInfo* progress) { m_request.SetProgressInfo(progress); }

    // Open and the queries have failed only when IsFailure says so: a result that isn't null can still be a success.
    CZnErrorDataPtr Open();
    // Leaves the text unchanged when the request fails.
    CZnErrorDataPtr QueryToString(QString& text);
    CZnErrorDataPtr QueryToFile(const QString& path);

    void AddFile(const QString& path, const QString& name);
    void AddFileData(const QByteArray& data, const QString& name);

    // Returns a header of the reply; empty when the reply has none of that name.
    QString GetHeader(const QString& name);
    // Returns the name that the service gave to the file it sent.
    QString GetReturnedFilename();

    // Returns the last failure as a text for the user; empty when there was none.
    QCString GetErrorText() const;

    static bool IsFailure(const CZnErrorDataPtr& result) { return result && result->IsError(); }

protected:
    // `connection` and `key` name deployment settings, without their prefixes "connection." and "key.".
    CHttpBase(const char* connection, const char* key, CHttp::EncodingType encodingType);

    // These set the request's address by filling in the connection's template.
    void PrepareUrl(const CLoginData& login, const Zadeve::CUserNoQObject& user);
    void PrepareUrl(const CLoginData& login, int userNumber, int userType);

    const QString& GetRequestFormat() const { return m_requestFormat; }
    // Posts the text enciphered with the request's key.
    void PostRequestText(const QString& text);

private:
    void SetConnection(const QString& record);
    // Returns true when the setting has no value, and tells the administrator.
    bool TellIfLacking(const QString& name, const QString& value) const;
    CZnErrorDataPtr SetResultFromCode(const CHttpResult& result);
    CZnErrorDataPtr MakeErrorData() const;
    CZnErrorDataPtr SetResult(const CZnErrorDataPtr& result);

    const DeploymentSettings m_settings;
    const QString m_connectionName;
    const QString m_keyName;
    const QString m_key;
    const CHttp::EncodingType m_encodingType;
    CHttp m_request;

    QString m_server;
    QString m_urlTemplate;
    QString m_url;
    QString m_username;
    QString m_password;
    QString m_requestFormat;

    CZnErrorDataPtr m_lastError;
};
