#include "sync/request/CHttpBase.h"

#include "base/crypto/CStringEncryptor.h"
#include "base/crypto/WordScrambling.h"
#include "base/files/CFileErrorData.h"
#include "internet/CZniString.h"
#include "model/base/CUserNoQObject.h"
#include "platform/deployment/AdministratorNotice.h"
#include "platform/version/ProgramVersion.h"
#include "sync/CSyncHost.h"
#include "sync/request/CHttpErrorData.h"
#include "sync/request/CRequestText.h"

#include <QSysInfo>

namespace {

constexpr int HttpsPort = 443;
constexpr int MaxComputerName = 64;

} // namespace

CHttpBase::CHttpBase(const char* connection, const char* key, CHttp::EncodingType encodingType)
    : m_settings(DeploymentSettings::Read()), m_connectionName(QStringLiteral("connection.") + connection),
      m_keyName(QStringLiteral("key.") + key), m_key(m_settings.GetValue(m_keyName)), m_encodingType(encodingType)
{
    SetConnection(m_settings.GetValue(m_connectionName));
}

CHttpBase::~CHttpBase() = default;

// The record is "server;url;user;password;format". The format takes the rest, since it may contain ";" itself.
void CHttpBase::SetConnection(const QString& record)
{
    m_server = record.section(';', 0, 0);
    m_urlTemplate = m_url = record.section(';', 1, 1);
    m_username = record.section(';', 2, 2);
    m_password = record.section(';', 3, 3);
    m_requestFormat = record.section(';', 4);
}

void CHttpBase::SetPatience(const CRequestPatience& patience)
{
    m_request.SetTimeouts(static_cast<unsigned>(patience.connect), static_cast<unsigned>(patience.silence));
}

// Of a file that couldn't be read, the settings have told already.
bool CHttpBase::TellIfLacking(const QString& name, const QString& value) const
{
    if (value.isEmpty() && m_settings.GetProblem().isEmpty())
        AdministratorNotice::Tell(AdministratorNotice::Kind::Fault, name,
            QStringLiteral("Deployment settings: \"%1\" is missing or empty").arg(name));
    return value.isEmpty();
}

CZnErrorDataPtr CHttpBase::Open()
{
    m_lastError = nullptr;
    if (TellIfLacking(m_connectionName, m_server) || TellIfLacking(m_keyName, m_key))
        return SetResultFromCode(CHttpResult::NotOpened);
    m_request.SetServer(ToZnChars(m_server));
    m_request.SetPort(static_cast<unsigned>(m_settings.GetNumber(QStringLiteral("port"), HttpsPort)));
    m_request.SetUrl(ToZnChars(m_url));
    m_request.SetUsername(ToZnChars(m_username), ToZnChars(m_password));
    m_request.SetSecure(true);
    m_request.SetEncodingType(m_encodingType);
    const CHttpResult code = m_request.Open();
    const CZnErrorDataPtr result = SetResultFromCode(code);
    if (code.Succeeded())
        AdministratorNotice::Settle(m_connectionName);
    else if (code == CHttpResult::AccessDenied || result->GetKind() == CHttpPageStatus::Kind)
        AdministratorNotice::Tell(AdministratorNotice::Kind::Information, m_connectionName,
            QStringLiteral("The web service refuses \"%1\": %2").arg(m_connectionName, result->GetText()));
    return result;
}

CZnErrorDataPtr CHttpBase::QueryToString(QString& text)
{
    m_lastError = nullptr;
    ZnInternet::CZniString reply;
    const CZnErrorDataPtr result = SetResultFromCode(m_request.QueryToString(reply));
    if (!IsFailure(result))
        text = reply.GetText();
    return result;
}

CZnErrorDataPtr CHttpBase::QueryToFile(const QString& path)
{
    return SetResultFromCode(m_request.QueryToFile(ToZnChars(path)));
}

void CHttpBase::AddFile(const QString& path, const QString& name)
{
    m_request.AddFile(ToZnChars(path), ToZnChars(name));
}

void CHttpBase::AddFileData(const QByteArray& data, const QString& name)
{
    m_request.AddFileData(data.constData(), static_cast<unsigned>(data.size()), ToZnChars(name));
}

QString CHttpBase::GetHeader(const QString& name)
{
    return ToQString(m_request.GetHeader(ToZnChars(name)));
}
QString CHttpBase::GetReturnedFilename()
{
    return ToQString(m_request.GetReturnedFilename());
}

QCString CHttpBase::GetErrorText() const
{
    if (!m_lastError)
        return {};
    ZnInternet::CZniString description;
    if (m_lastError->GetKind() == CHttpResultError::Kind && m_request.GetErrorDescription(description)
        && description.GetLength() > 0)
        return description.GetText();
    return m_lastError->GetText();
}

CZnErrorDataPtr CHttpBase::SetResultFromCode(const CHttpResult& result)
{
    if (result.Succeeded())
        return {};
    return SetResult(
        result == CHttpResult::InternetFailure ? MakeErrorData() : new CHttpResultError(result.GetValue()));
}

CZnErrorDataPtr CHttpBase::MakeErrorData() const
{
    using ZnInternet::CErrorInfo;
    const CErrorInfo& info = m_request.ErrorInfo();
    switch (info.GetErrorType()) {
    case CErrorInfo::InternetError: {
        int code = 0;
        int context = 0;
        info.GetLastInternetError(&code, &context);
        return new CHttpInternetErrorData(code, context);
    }
    case CErrorInfo::FileError:
        return new CFileErrorData(info.GetLastFileErrorCause(), info.GetLastFileOsError(), info.GetLastFileFilename());
    case CErrorInfo::PageStatus: return new CHttpPageStatus(info.GetPageStatus());
    default: return new CHttpResultError(CHttpResult::InternetFailure);
    }
}

CZnErrorDataPtr CHttpBase::SetResult(const CZnErrorDataPtr& result)
{
    if (IsFailure(result))
        m_lastError = result;
    return result;
}

void CHttpBase::PrepareUrl(const CLoginData& login, const Zadeve::CUserNoQObject& user)
{
    PrepareUrl(login, user.GetKwotelID(), user.type);
}

void CHttpBase::PrepareUrl(const CLoginData& login, int userNumber, int userType)
{
    m_url = CRequestText()
                .AddEncoded(login.schoolname)
                .AddEncoded(QSysInfo::machineHostName().left(MaxComputerName))
                .AddInt(userNumber)
                .AddInt(userType)
                .AddEncoded(ProgramVersion())
                .Fill(m_urlTemplate);
}

void CHttpBase::PostRequestText(const QString& text)
{
    // The cipher can't work with an empty key. Open fails in that case, so nothing needs to be posted.
    if (m_key.isEmpty())
        return;
    CScrambledBlob key;
    key.ScrambleTextPlain(m_key);
    CStringEncryptor encryptor(key.GetData(), key.GetLength());
    encryptor.EncryptQCString(text);
    AddFileData(encryptor.GetOutputBytes(), QStringLiteral("Data"));
}
