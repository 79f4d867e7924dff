#include "internet/CHttp.h"

#include "internet/CHttpBuffer.h"
#include "internet/CZniString.h"
#include "internet/request/CZnHttpData.h"
#include "internet/request/ResponseReader.h"
#include "internet/text/HeaderLines.h"
#include "platform/files/LocalPath.h"
#include "platform/text/CodePage.h"

namespace {

QString FromAnsi(const char* text)
{
    return CodePage::ToUnicode(text);
}

QString FileNameOf(const QString& path)
{
    return path.mid(ToLocalPath(path).lastIndexOf('/') + 1);
}

} // namespace

CHttp::CHttp() : m_data(std::make_unique<CZnHttpData>()) {}

CHttp::~CHttp() = default;

extern "C" CHttp* CreateHttp()
{
    return new CHttp;
}

// Defines the wide and narrow setters and getters of one text setting.
#define ZN_TEXT_SETTING(Name, setting)                                                                                 \
    void CHttp::Set##Name(const ZnChar* text)                                                                          \
    {                                                                                                                  \
        m_data->settings.setting = ToQString(text);                                                                    \
    }                                                                                                                  \
    void CHttp::Set##Name(const char* text)                                                                            \
    {                                                                                                                  \
        m_data->settings.setting = FromAnsi(text);                                                                     \
    }                                                                                                                  \
    const ZnChar* CHttp::Get##Name() const                                                                             \
    {                                                                                                                  \
        return m_data->settings.setting.GetWide();                                                                     \
    }                                                                                                                  \
    const char* CHttp::Get##Name##Ansi() const                                                                         \
    {                                                                                                                  \
        return m_data->settings.setting.GetAnsi();                                                                     \
    }

ZN_TEXT_SETTING(Url, url)
ZN_TEXT_SETTING(Server, server)
ZN_TEXT_SETTING(Action, verb)
ZN_TEXT_SETTING(AcceptTypes, acceptTypes)
ZN_TEXT_SETTING(SendFilename, sendFilename)
ZN_TEXT_SETTING(ExtractBaseName, extractBaseName)

void CHttp::SetAction(Action action)
{
    if (action == ActionPost)
        SetAction(u"POST");
    else if (action == ActionGet)
        SetAction(u"GET");
}

void CHttp::SetPort(unsigned port)
{
    m_data->settings.port = port;
}

unsigned CHttp::GetPort() const
{
    return m_data->settings.port;
}

void CHttp::SetUsername(const ZnChar* user, const ZnChar* password)
{
    m_data->settings.username = ToQString(user);
    m_data->settings.password = ToQString(password);
}

void CHttp::SetUsername(const char* user, const char* password)
{
    SetUsername(ToZnChars(FromAnsi(user)), ToZnChars(FromAnsi(password)));
}

void CHttp::SetFlags(unsigned flags)
{
    m_data->settings.flags = flags;
}

unsigned CHttp::GetFlags() const
{
    return m_data->settings.flags;
}

void CHttp::AddFlags(unsigned bits, bool set)
{
    SetFlags(set ? GetFlags() | bits : GetFlags() & ~bits);
}

void CHttp::SetSecure(bool secure)
{
    AddFlags(RequestFlags::Secure, secure);
}

bool CHttp::GetSecure() const
{
    return (GetFlags() & RequestFlags::Secure) != 0;
}

void CHttp::SetTimeouts(unsigned connect, unsigned silence)
{
    m_data->settings.connectTimeout = static_cast<int>(connect);
    m_data->settings.silenceTimeout = static_cast<int>(silence);
}

void CHttp::SetEncodingType(EncodingType type)
{
    m_data->settings.encodingType = type;
}

CHttp::EncodingType CHttp::GetEncodingType() const
{
    return m_data->settings.encodingType;
}

void CHttp::SetSendMode(SendMode mode)
{
    m_data->settings.sendMode = mode;
}

CHttp::SendMode CHttp::GetSendMode() const
{
    return m_data->settings.sendMode;
}

void CHttp::SetReceiveMode(SendMode mode)
{
    m_data->settings.receiveMode = mode;
}

CHttp::SendMode CHttp::GetReceiveMode() const
{
    return m_data->settings.receiveMode;
}

void CHttp::SetProgressInfo(CProgressInfo* progress)
{
    m_data->settings.progress = progress;
}

CProgressInfo* CHttp::GetProgressInfo() const
{
    return m_data->settings.progress;
}

void CHttp::AddHeaders(const ZnChar* lines)
{
    HeaderLines::Append(m_data->settings.headers, ToQString(lines));
}

void CHttp::AddHeaders(const char* lines)
{
    HeaderLines::Append(m_data->settings.headers, FromAnsi(lines));
}

void CHttp::RemoveFromHeaders(const ZnChar* name)
{
    HeaderLines::Remove(m_data->settings.headers, ToQString(name));
}

void CHttp::RemoveFromHeaders(const char* name)
{
    HeaderLines::Remove(m_data->settings.headers, FromAnsi(name));
}

void CHttp::ResetHeaders()
{
    m_data->settings.headers.clear();
}

void CHttp::AddFile(const ZnChar* path, const ZnChar* name)
{
    m_data->SwitchToPosting();
    m_data->posts.AddFile(ToQString(path), ToQString(name));
}

void CHttp::AddFile(const ZnChar* path)
{
    AddFile(path, ToZnChars(FileNameOf(ToQString(path))));
}

void CHttp::AddFile(const char* path, const char* name)
{
    AddFile(ToZnChars(FromAnsi(path)), ToZnChars(FromAnsi(name)));
}

void CHttp::AddFile(const char* path)
{
    AddFile(ToZnChars(FromAnsi(path)));
}

void CHttp::AddFileData(const char* data, unsigned length, const ZnChar* name)
{
    m_data->SwitchToPosting();
    m_data->posts.AddFileData(QByteArray(data, static_cast<int>(length)), ToQString(name));
}

void CHttp::AddFileData(const char* data, unsigned length, const char* name)
{
    AddFileData(data, length, ToZnChars(FromAnsi(name)));
}

void CHttp::AddFileData(const ZnChar* text, const ZnChar* name)
{
    const QByteArray bytes = CodePage::FromUnicode(ToQString(text));
    AddFileData(bytes.constData(), static_cast<unsigned>(bytes.size()), name);
}

void CHttp::AddFileData(const char* text, const char* name)
{
    AddFileData(ToZnChars(FromAnsi(text)), ToZnChars(FromAnsi(name)));
}

void CHttp::AddData(const char* data, unsigned length)
{
    m_data->SwitchToPosting();
    m_data->posts.AddData(QByteArray(data, static_cast<int>(length)));
}

void CHttp::AddData(const ZnChar* text)
{
    const QByteArray bytes = CodePage::FromUnicode(ToQString(text));
    AddData(bytes.constData(), static_cast<unsigned>(bytes.size()));
}

void CHttp::AddData(const char* text)
{
    AddData(ToZnChars(FromAnsi(text)));
}

void CHttp::RemoveFileWithLocalName(const ZnChar* path)
{
    m_data->posts.RemoveFile(ToQString(path));
}

void CHttp::RemoveFileWithLocalName(const char* path)
{
    m_data->posts.RemoveFile(FromAnsi(path));
}

void CHttp::RemoveAllFiles()
{
    m_data->posts.RemoveAll();
}

CHttpResult CHttp::Open()
{
    return m_data->Open();
}

CHttpResult CHttp::QueryToFile(const ZnChar* path)
{
    return ResponseReader(*m_data).ReadToFile(ToLocalPath(ToQString(path)));
}

CHttpResult CHttp::QueryToFile(const char* path)
{
    return QueryToFile(ToZnChars(FromAnsi(path)));
}

CHttpResult CHttp::QueryToString(ZnInternet::CZniString& text)
{
    QString reply = text.GetText();
    const CHttpResult result = ResponseReader(*m_data).ReadToText(reply);
    text.Set(reply);
    return result;
}

CHttpResult CHttp::QueryToHttpBuffer(ZnInternet::CHttpBuffer& buffer)
{
    CByteBuffer body;
    const CHttpResult result = ResponseReader(*m_data).ReadToBuffer(body);
    if (result.Succeeded())
        buffer.Assign(body.constData(), static_cast<unsigned>(body.size()));
    return result;
}

CHttpResult CHttp::QueryToBuffer(CByteBuffer& buffer)
{
    return ResponseReader(*m_data).ReadToBuffer(buffer);
}

const ZnChar* CHttp::GetHeaders()
{
    return m_data->GetResponse().GetBlock().GetWide();
}

const char* CHttp::GetHeadersAnsi()
{
    return m_data->GetResponse().GetBlock().GetAnsi();
}

const ZnChar* CHttp::GetHeader(const ZnChar* name)
{
    return m_data->GetResponse().GetValue(ToQString(name)).GetWide();
}

const char* CHttp::GetHeaderAnsi(const char* name)
{
    return m_data->GetResponse().GetValue(FromAnsi(name)).GetAnsi();
}

const ZnChar* CHttp::GetReturnedFilename()
{
    return m_data->GetResponse().GetFileName().GetWide();
}

const char* CHttp::GetReturnedFilenameAnsi()
{
    return m_data->GetResponse().GetFileName().GetAnsi();
}

unsigned CHttp::GetReturnedLength()
{
    return static_cast<unsigned>(m_data->GetResponse().GetLength());
}

QStringList CHttp::GetExtractedFiles() const
{
    return m_data->extractedFiles;
}

ZnInternet::CErrorInfo& CHttp::ErrorInfo()
{
    return m_data->GetErrorInfo();
}

const ZnInternet::CErrorInfo& CHttp::ErrorInfo() const
{
    return m_data->GetErrorInfo();
}

bool CHttp::GetErrorDescription(ZnInternet::CZniString& text) const
{
    return ErrorInfo().GetDescription(text);
}
