#include "internet/transport/HttpTransfer.h"

#include "internet/transport/CHttpSession.h"
#include "internet/transport/InternetError.h"
#include "platform/deployment/AdministratorNotice.h"

#include <QElapsedTimer>
#include <QRegularExpression>

#include <algorithm>
#include <cstring>

namespace {

// A stop is noticed within this many milliseconds while nothing arrives.
constexpr int PollInterval = 100;
// The transfer pauses when this many bytes are waiting to be read.
constexpr int ReceiveLimit = 256 * 1024;

constexpr struct
{
    CURLcode result;
    int code;
} codes[] = {
    {CURLE_URL_MALFORMAT, InternetError::BadAddress},
    {CURLE_COULDNT_RESOLVE_PROXY, InternetError::UnknownHost},
    {CURLE_COULDNT_RESOLVE_HOST, InternetError::UnknownHost},
    {CURLE_COULDNT_CONNECT, InternetError::CannotConnect},
    {CURLE_OPERATION_TIMEDOUT, InternetError::TimedOut},
    {CURLE_PARTIAL_FILE, InternetError::ConnectionLost},
    {CURLE_GOT_NOTHING, InternetError::ConnectionLost},
    {CURLE_SEND_ERROR, InternetError::ConnectionLost},
    {CURLE_RECV_ERROR, InternetError::ConnectionLost},
    {CURLE_PEER_FAILED_VERIFICATION, InternetError::UntrustedCertificate},
    {CURLE_SSL_CONNECT_ERROR, InternetError::NoSecureChannel},
    {CURLE_SSL_CACERT_BADFILE, InternetError::NoSecureChannel},
    {CURLE_WEIRD_SERVER_REPLY, InternetError::BadReply},
    // Our addresses always name a known protocol, so this error means that the reply isn't HTTP.
    {CURLE_UNSUPPORTED_PROTOCOL, InternetError::BadReply},
};

// These failures come from the deployment settings. Any other can also befall a computer without a network.
constexpr struct
{
    CURLcode result;
    const char* text;
} faults[] = {
    {CURLE_URL_MALFORMAT, "The address of the web service is refused: "},
    {CURLE_PEER_FAILED_VERIFICATION, "The certificate of the web service is refused: "},
    {CURLE_SSL_CACERT_BADFILE, "The ca-file of the deployment settings is refused: "},
};

void TellAdministrator(const QString& server, CURLcode result, QString problem)
{
    using AdministratorNotice::Kind;
    // The times differ at each request, although the problem is the same.
    static const QRegularExpression time(QStringLiteral(" after \\d+ (ms|milliseconds)"));
    problem.remove(time);
    for (const auto& fault : faults) {
        if (fault.result == result)
            return AdministratorNotice::Tell(Kind::Fault, server, fault.text + problem);
    }
    AdministratorNotice::Tell(Kind::Information, server, "No connection with the web service: " + problem);
}

// Returns the address without its path and query.
QString ServerOf(const QByteArray& url)
{
    return QString::fromUtf8(url.left(url.indexOf('/', url.indexOf("//") + 2)));
}

int CodeOf(CURLcode result)
{
    for (const auto& entry : codes) {
        if (entry.result == result)
            return entry.code;
    }
    return InternetError::ServerText;
}

} // namespace

HttpTransfer::HttpTransfer(CHttpSession& session, const HttpRequest& request, qint64 bodyLength)
    : m_session(session), m_server(ServerOf(request.url)), m_easy(curl_easy_init()),
      m_silenceTimeout(request.silenceTimeout), m_bodyLeft(std::max<qint64>(bodyLength, 0))
{
    CURL* const easy = m_easy.get();
    curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, m_problem);
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    // A stop doesn't wait for a name server that is silent.
    curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(easy, CURLOPT_HTTP_VERSION, static_cast<long>(CURL_HTTP_VERSION_1_0));
    // The server closes the connection after its reply, whichever HTTP version it names. A body sent into that closing
    // connection would be lost.
    curl_easy_setopt(easy, CURLOPT_FORBID_REUSE, 1L);
    curl_easy_setopt(easy, CURLOPT_URL, request.url.constData());
    curl_easy_setopt(easy, CURLOPT_PATH_AS_IS, 1L);
    // Otherwise libcurl takes the proxy from the environment.
    if (request.isDirect)
        curl_easy_setopt(easy, CURLOPT_PROXY, "");
    curl_easy_setopt(easy, CURLOPT_USERAGENT, session.GetAgent().constData());
    curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(request.connectTimeout));
    // The system's trusted certificates are looked up one by one in their folder; the file
    // that holds them all would be read anew for every request.
    const QByteArray& certificates = request.certificateFile;
    curl_easy_setopt(easy, CURLOPT_CAINFO, certificates.isEmpty() ? nullptr : certificates.constData());

    curl_easy_setopt(easy, CURLOPT_SUPPRESS_CONNECT_HEADERS, 1L);
    curl_easy_setopt(easy, CURLOPT_HEADERFUNCTION, TakeHeader);
    curl_easy_setopt(easy, CURLOPT_HEADERDATA, this);
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, TakeBody);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
    if (bodyLength >= 0) {
        curl_easy_setopt(easy, CURLOPT_UPLOAD, 1L);
        curl_easy_setopt(easy, CURLOPT_INFILESIZE_LARGE, static_cast<curl_off_t>(bodyLength));
        curl_easy_setopt(easy, CURLOPT_READFUNCTION, GiveBody);
        curl_easy_setopt(easy, CURLOPT_READDATA, this);
    } else if (request.verb == "HEAD") {
        curl_easy_setopt(easy, CURLOPT_NOBODY, 1L);
    }
    curl_easy_setopt(easy, CURLOPT_CUSTOMREQUEST, request.verb.constData());
    SetHeaders(request.headers);

    curl_multi_add_handle(session.GetHandle(), easy);
}

HttpTransfer::~HttpTransfer()
{
    curl_multi_remove_handle(m_session.GetHandle(), m_easy.get());
}

void HttpTransfer::SetHeaders(const QByteArrayList& headers)
{
    const auto append = [this](const QByteArray& line) {
        m_headerList.reset(curl_slist_append(m_headerList.release(), line.constData()));
    };
    // A header without a value keeps libcurl from sending its own default.
    append("Accept:");
    for (const QByteArray& header : headers)
        append(header.endsWith(':') ? header.chopped(1) + ';' : header);
    curl_easy_setopt(m_easy.get(), CURLOPT_HTTPHEADER, m_headerList.get());
}

size_t HttpTransfer::GiveBody(char* buffer, size_t size, size_t count, void* self)
{
    auto& transfer = *static_cast<HttpTransfer*>(self);
    if (transfer.m_unsentCount == 0) {
        transfer.m_isPaused = transfer.m_bodyLeft > 0;
        return transfer.m_isPaused ? CURL_READFUNC_PAUSE : 0;
    }
    const qint64 length = std::min(static_cast<qint64>(size * count), transfer.m_unsentCount);
    std::memcpy(buffer, transfer.m_unsent, static_cast<size_t>(length));
    transfer.m_unsent += length;
    transfer.m_unsentCount -= length;
    transfer.m_bodyLeft -= length;
    return static_cast<size_t>(length);
}

size_t HttpTransfer::TakeHeader(char* line, size_t size, size_t count, void* self)
{
    auto& transfer = *static_cast<HttpTransfer*>(self);
    const QByteArray text = QByteArray(line, static_cast<int>(size * count)).trimmed();
    transfer.m_receivedTotal += static_cast<qint64>(size * count);
    // Header lines that follow the body (trailers) are ignored.
    if (transfer.m_hasHeaders)
        return size * count;
    if (text.startsWith("HTTP/"))
        transfer.m_headers.clear();
    transfer.m_headers += text + "\r\n";
    transfer.m_hasHeaders = text.isEmpty() && transfer.GetStatus() >= 200;
    return size * count;
}

size_t HttpTransfer::TakeBody(char* bytes, size_t size, size_t count, void* self)
{
    auto& transfer = *static_cast<HttpTransfer*>(self);
    if (transfer.m_received.size() >= ReceiveLimit) {
        transfer.m_isPaused = true;
        return CURL_WRITEFUNC_PAUSE;
    }
    transfer.m_received.append(bytes, static_cast<int>(size * count));
    transfer.m_receivedTotal += static_cast<qint64>(size * count);
    return size * count;
}

void HttpTransfer::Resume()
{
    // If the transfer still can't go on, the callbacks pause it again.
    if (std::exchange(m_isPaused, false))
        curl_easy_pause(m_easy.get(), CURLPAUSE_CONT);
}

void HttpTransfer::Advance()
{
    int running = 0;
    curl_multi_perform(m_session.GetHandle(), &running);
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(m_session.GetHandle(), &left)) {
        if (message->msg == CURLMSG_DONE) {
            m_isDone = true;
            m_result = message->data.result;
        }
    }
}

template<class Condition> void HttpTransfer::WaitUntil(Condition isReached)
{
    QElapsedTimer silence;
    silence.start();
    qint64 moved = -1;
    while (!isReached() && !m_isDone) {
        if (m_session.IsStopped())
            m_session.ThrowError(InternetError::Stopped);
        Advance();
        if (isReached() || m_isDone)
            return;
        const qint64 movedNow = CountMovedBytes();
        if (std::exchange(moved, movedNow) != movedNow || !IsConnected())
            silence.restart();
        else if (silence.hasExpired(m_silenceTimeout)) {
            m_result = CURLE_OPERATION_TIMEDOUT;
            Fail();
        }
        curl_multi_poll(m_session.GetHandle(), nullptr, 0, std::min(PollInterval, m_silenceTimeout), nullptr);
    }
}

qint64 HttpTransfer::CountMovedBytes() const
{
    curl_off_t sent = 0;
    curl_easy_getinfo(m_easy.get(), CURLINFO_SIZE_UPLOAD_T, &sent);
    return sent + m_receivedTotal;
}

bool HttpTransfer::IsConnected() const
{
    curl_off_t time = 0;
    curl_easy_getinfo(m_easy.get(), CURLINFO_PRETRANSFER_TIME_T, &time);
    return time > 0;
}

void HttpTransfer::Fail()
{
    if (m_result == CURLE_OK)
        m_session.ThrowError(InternetError::ConnectionLost);
    const QString problem = m_problem[0] ? QString::fromUtf8(m_problem) : QString(curl_easy_strerror(m_result));
    TellAdministrator(m_server, m_result, problem);
    m_session.ThrowError(CodeOf(m_result), QString::fromUtf8(m_problem));
}

void HttpTransfer::Write(const char* bytes, qint64 count)
{
    m_unsent = bytes;
    m_unsentCount = count;
    Resume();
    WaitUntil([this] { return m_unsentCount == 0 || IsRefused(); });
    if (m_unsentCount > 0 && !IsRefused())
        Fail();
    m_unsentCount = 0;
}

void HttpTransfer::WaitForHeaders()
{
    WaitUntil([this] { return m_hasHeaders; });
    if (!m_hasHeaders)
        Fail();
    AdministratorNotice::Settle(m_server);
}

int HttpTransfer::GetStatus() const
{
    long status = 0;
    curl_easy_getinfo(m_easy.get(), CURLINFO_RESPONSE_CODE, &status);
    return static_cast<int>(status);
}

int HttpTransfer::Read(char* buffer, int size)
{
    if (m_receivedStart == m_received.size()) {
        m_received.resize(0);
        m_receivedStart = 0;
        Resume();
        WaitUntil([this] { return !m_received.isEmpty(); });
        if (m_received.isEmpty() && m_result != CURLE_OK)
            Fail();
    }
    const int count = std::min(size, m_received.size() - m_receivedStart);
    std::memcpy(buffer, m_received.constData() + m_receivedStart, static_cast<size_t>(count));
    m_receivedStart += count;
    return count;
}
