#include "internet/transport/CHttpFile.h"

#include "internet/text/HeaderLines.h"
#include "internet/transport/CHttpSession.h"
#include "platform/text/CodePage.h"

void CHttpFile::SetTimeouts(int connect, int silence)
{
    if (connect > 0)
        m_request.connectTimeout = connect;
    if (silence > 0)
        m_request.silenceTimeout = silence;
}

bool CHttpFile::HasHeader(const QByteArray& name) const
{
    for (const QByteArray& header : m_request.headers) {
        if (header.left(header.indexOf(':')).compare(name, Qt::CaseInsensitive) == 0)
            return true;
    }
    return false;
}

bool CHttpFile::AddHeaders(const QString& lines)
{
    bool areAllNew = true;
    const QByteArrayList headers = CodePage::FromUnicode(lines).replace('\r', '\n').split('\n');
    for (const QByteArray& header : headers) {
        const int colon = header.indexOf(':');
        if (colon <= 0)
            continue;
        if (HasHeader(header.left(colon)))
            areAllNew = false;
        else
            m_request.headers.append(header.trimmed());
    }
    return areAllNew;
}

void CHttpFile::SetCredentials(const QString& user, const QString& password)
{
    m_authorization = "Authorization: Basic " + CodePage::FromUnicode(user + ':' + password).toBase64();
}

void CHttpFile::Send()
{
    SendWithLength(-1);
    EndRequest();
}

void CHttpFile::SendWithLength(qint64 bodyLength)
{
    HttpRequest request = m_request;
    if (!m_authorization.isEmpty())
        request.headers.append(m_authorization);
    if (bodyLength < 0 && request.verb == "POST")
        request.headers.append("Content-Length: 0");
    SetTransfer(std::make_unique<HttpTransfer>(GetSession(), request, bodyLength));
}

void CHttpFile::EndRequest()
{
    GetTransfer().WaitForHeaders();
}

bool CHttpFile::QueryText(Info info, QString& text) const
{
    const QString headers = CodePage::ToUnicode(GetTransfer().GetHeaders());
    switch (info) {
    case Info::ContentLength: text = HeaderLines::GetValue(headers, QStringLiteral("Content-Length")); break;
    case Info::StatusCode:
        text = GetTransfer().GetStatus() > 0 ? QString::number(GetTransfer().GetStatus()) : QString();
        break;
    case Info::RawHeaders: text = headers; break;
    }
    return !text.isEmpty();
}

bool CHttpFile::QueryStatus(int& status) const
{
    QString text;
    if (!QueryText(Info::StatusCode, text))
        return false;
    status = text.toInt();
    return true;
}
