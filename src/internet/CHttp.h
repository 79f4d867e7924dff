#pragma once

#include "base/files/CByteBuffer.h"
#include "internet/CErrorInfo.h"
#include "internet/CHttpResult.h"

#include <QStringList>

#include <memory>

class CProgressInfo;
class CZnHttpData;

namespace ZnInternet {
class CHttpBuffer;
}

// One HTTP or HTTPS request: set it up, add what to post, Open, then fetch the reply with
// one of the Query operations. Settings and posted parts stay for the next Open; server and
// port of the first one do too. Narrow texts are Windows-1252. Pointers to texts stay valid
// until that text is set or asked for again. One thread at a time.
class ZN_INTERNET_EXPORT CHttp
{
public:
    enum Action { ActionPost = 1, ActionGet = 2 };
    // How a reply may be packed, and what becomes of it. "IfEncoded" looks whether the
    // server says so; the marker is a fixed text before the packed data.
    enum EncodingType {
        EncodingNone = 0,
        EncodingGzipKept = 1,
        EncodingGzip = 2,
        EncodingEnciphered = 3,
        EncodingMarkedKept = 4,
        EncodingMarked = 5,
        EncodingGzipIfEncoded = 6,
        EncodingEncipheredIfEncoded = 7,
        EncodingMarkedIfEncoded = 8
    };
    // How files are posted: each for itself, or all in one archive. A request that receives
    // in mode 1 unpacks either kind of archive.
    enum SendMode { SendPlain = 0, SendCabinet = 1, SendPacked = 2, ReceivePlain = 0, ReceiveArchive = 1 };

    CHttp();
    ~CHttp();
    CHttp(const CHttp&) = delete;
    CHttp& operator=(const CHttp&) = delete;

    // The path with its query. Blanks are escaped, escapes stay as they are.
    void SetUrl(const ZnChar* url);
    void SetUrl(const char* url);
    const ZnChar* GetUrl() const;
    const char* GetUrlAnsi() const;
    void SetServer(const ZnChar* server);
    void SetServer(const char* server);
    const ZnChar* GetServer() const;
    const char* GetServerAnsi() const;
    void SetPort(unsigned port);
    unsigned GetPort() const;
    // Sent when the server asks for them.
    void SetUsername(const ZnChar* user, const ZnChar* password);
    void SetUsername(const char* user, const char* password);

    // "GET" at first; whatever is added to post makes it "POST".
    void SetAction(const ZnChar* verb);
    void SetAction(const char* verb);
    void SetAction(Action action);
    const ZnChar* GetAction() const;
    const char* GetActionAnsi() const;
    // Kept for the caller, never sent.
    void SetAcceptTypes(const ZnChar* types);
    void SetAcceptTypes(const char* types);
    const ZnChar* GetAcceptTypes() const;
    const char* GetAcceptTypesAnsi() const;

    // Bits of RequestFlags; Secure asks for HTTPS.
    void SetFlags(unsigned flags);
    unsigned GetFlags() const;
    void AddFlags(unsigned bits, bool set);
    void SetSecure(bool secure);
    bool GetSecure() const;

    // Milliseconds, to connect and without a byte either way; 0 leaves it at 60 and 300
    // seconds.
    void SetTimeout(unsigned timeout) { SetTimeouts(timeout, timeout); }
    void SetTimeouts(unsigned connect, unsigned silence);

    void SetEncodingType(EncodingType type);
    EncodingType GetEncodingType() const;
    void SetSendMode(SendMode mode);
    SendMode GetSendMode() const;
    void SetReceiveMode(SendMode mode);
    SendMode GetReceiveMode() const;
    // Where the archive of a send mode is written.
    void SetSendFilename(const ZnChar* path);
    void SetSendFilename(const char* path);
    const ZnChar* GetSendFilename() const;
    const char* GetSendFilenameAnsi() const;
    // What files out of a received archive are called, but for their extension.
    void SetExtractBaseName(const ZnChar* name);
    void SetExtractBaseName(const char* name);
    const ZnChar* GetExtractBaseName() const;
    const char* GetExtractBaseNameAnsi() const;

    // Watches and can stop the transfer, also while nothing moves. Not owned.
    void SetProgressInfo(CProgressInfo* progress);
    CProgressInfo* GetProgressInfo() const;

    void AddHeaders(const ZnChar* lines);
    void AddHeaders(const char* lines);
    void RemoveFromHeaders(const ZnChar* name);
    void RemoveFromHeaders(const char* name);
    void ResetHeaders();

    // A missing file isn't added. Without a name it is posted under its own.
    void AddFile(const ZnChar* path, const ZnChar* name);
    void AddFile(const ZnChar* path);
    void AddFile(const char* path, const char* name);
    void AddFile(const char* path);
    void AddFileData(const char* data, unsigned length, const ZnChar* name);
    void AddFileData(const char* data, unsigned length, const char* name);
    void AddFileData(const ZnChar* text, const ZnChar* name);
    void AddFileData(const char* text, const char* name);
    void AddData(const char* data, unsigned length);
    void AddData(const ZnChar* text);
    void AddData(const char* text);
    void RemoveFileWithLocalName(const ZnChar* path);
    void RemoveFileWithLocalName(const char* path);
    void RemoveAllFiles();

    // Sends everything and waits for the reply's headers. A status below 300 is a success.
    CHttpResult Open();

    // Each takes the body once; on failure the target keeps what it had, but a file may hold
    // a part.
    CHttpResult QueryToFile(const ZnChar* path);
    CHttpResult QueryToFile(const char* path);
    CHttpResult QueryToString(ZnInternet::CZniString& text);
    CHttpResult QueryToHttpBuffer(ZnInternet::CHttpBuffer& buffer);
    CHttpResult QueryToBuffer(CByteBuffer& buffer);

    // With the status line, CR LF behind each.
    const ZnChar* GetHeaders();
    const char* GetHeadersAnsi();
    // Empty when the reply has none of that name.
    const ZnChar* GetHeader(const ZnChar* name);
    const char* GetHeaderAnsi(const char* name);
    // As the server names the reply; quotes stay.
    const ZnChar* GetReturnedFilename();
    const char* GetReturnedFilenameAnsi();
    // 0 when the server didn't tell.
    unsigned GetReturnedLength();
    QStringList GetExtractedFiles() const;

    // The last failure, until the next Open.
    ZnInternet::CErrorInfo& ErrorInfo();
    const ZnInternet::CErrorInfo& ErrorInfo() const;
    bool GetErrorDescription(ZnInternet::CZniString& text) const;

private:
    std::unique_ptr<CZnHttpData> m_data;
};

// The caller deletes it.
extern "C" ZN_INTERNET_EXPORT CHttp* CreateHttp();
