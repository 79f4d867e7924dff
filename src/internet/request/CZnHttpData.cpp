#include "internet/request/CZnHttpData.h"

#include "base/files/CProgressInfo.h"
#include "internet/response/EncodingRule.h"
#include "internet/transport/CInternetException.h"
#include "internet/transport/InternetError.h"

void CZnHttpData::SwitchToPosting()
{
    settings.verb = QStringLiteral("POST");
    settings.flags |= RequestFlags::NoCacheWrite | RequestFlags::KeepConnection;
}

CHttpResult CZnHttpData::Open()
{
    m_errorInfo.Reset();
    m_response.Clear();
    m_request.reset();
    CHttpResult result = CHttpResult::Success;
    try {
        result = Connect();
        if (result.Succeeded())
            result = SendRequest();
    } catch (const CInternetException* failure) {
        result = Record(failure);
    }
    if (result.Failed())
        m_request.reset();
    else if (m_errorInfo.Failed())
        result = CHttpResult::InternetFailure;
    return result;
}

ResponseHeaders& CZnHttpData::GetResponse()
{
    if (m_request)
        m_response.Load(*m_request);
    return m_response;
}

CHttpResult CZnHttpData::Record(const ZentaException::CException* failure)
{
    const std::unique_ptr<const ZentaException::CException> owner(failure);
    if (failure->IsKindOf(&CInternetException::Class)
        && static_cast<const CInternetException*>(failure)->GetCode() == InternetError::Stopped)
        return CHttpResult::Aborted;
    m_errorInfo.ShowError(this, failure);
    return CHttpResult::InternetException;
}

CHttpResult CZnHttpData::Connect()
{
    if (!m_session) {
        m_session = std::make_unique<CHttpSession>("ZentaInternet");
        m_session->SetStopCheck([this] { return settings.progress && settings.progress->IsAborted(); });
    }
    if (!m_connection)
        m_connection = m_session->Connect(settings.server.Get(), static_cast<quint16>(settings.port));
    return m_connection->IsConnected() ? CHttpResult::Success : CHttpResult::InternetException;
}

CHttpResult CZnHttpData::SendRequest()
{
    if (posts.IsMultipart())
        settings.flags |= RequestFlags::FormsSubmit;
    m_request = m_connection->CreateRequest(settings.verb.Get(), settings.url.Get(), settings.flags);
    m_request->SetTimeouts(settings.connectTimeout, settings.silenceTimeout);

    CHttpResult result = AddRequestHeaders();
    if (result.Succeeded())
        result = posts.IsEmpty() ? SendWithoutBody() : SendBody();
    if (result.Succeeded() && !m_errorInfo.QueryStatus(m_request.get()))
        m_session->ThrowError(InternetError::NoStatus);
    return result;
}

// When two headers have the same name, the one that was added first wins.
CHttpResult CZnHttpData::AddRequestHeaders()
{
    if (posts.IsMultipart()
        && !m_request->AddHeaders("Content-Type:multipart/form-data; boundary=" + CHttpPostFiles::GetBoundary()))
        return CHttpResult::BadHeaders;
    m_request->AddHeaders(settings.headers);
    m_request->AddHeaders(GetEncodingRule(settings.encodingType).requestHeaders);
    return CHttpResult::Success;
}

CHttpResult CZnHttpData::SendWithoutBody()
{
    m_request->Send();
    if (!IsLoginAsked())
        return CHttpResult::Success;
    const CHttpResult result = SetCredentials();
    if (result.Succeeded())
        m_request->Send();
    return result;
}

CHttpResult CZnHttpData::SendBody()
{
    m_lastStatus = 200;
    CHttpResult result = posts.Prepare(settings.sendMode, settings.sendFilename.Get());
    if (result.Failed())
        return result;
    const qint64 total = posts.GetBodyLength();
    if (total == 0)
        return CHttpResult::NothingToPost;

    constexpr int Attempts = 2;
    try {
        for (int attempt = 1; attempt <= Attempts && result.Succeeded(); ++attempt) {
            m_bytesSent = 0;
            if (settings.progress)
                settings.progress->SetTotal(total);
            m_request->SendWithLength(total);
            result = posts.WriteBody(*this, *m_request);
            if (result.Failed())
                break;
            m_request->EndRequest();
            if (!IsLoginAsked())
                break;
            result = SetCredentials();
        }
    } catch (const CInternetException* failure) {
        m_lastStatus = failure->GetCode();
        result = Record(failure);
        if (result == CHttpResult::InternetException)
            result = CHttpResult::InternetFailure;
    }
    posts.Finish();
    if (settings.progress)
        settings.progress->Finished();
    return result;
}

bool CZnHttpData::IsLoginAsked()
{
    m_request->QueryStatus(m_lastStatus);
    return m_lastStatus == 401;
}

CHttpResult CZnHttpData::SetCredentials()
{
    if (settings.username.isEmpty() || settings.password.isEmpty())
        return CHttpResult::AccessDenied;
    m_request->SetCredentials(settings.username, settings.password);
    return CHttpResult::Success;
}

void CZnHttpData::OnDataSent(qint64 count)
{
    m_bytesSent += count;
    if (settings.progress)
        settings.progress->SetPosition(m_bytesSent);
}
