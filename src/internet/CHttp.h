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

// One HTTP or HTTPS request: set it up, add what to post, call Open, then fetch the reply with one of the Query
// functions. Settings and posted parts stay for the next Open, which always goes to the server and port of the first.
// Narrow texts are Windows-1252. A pointer to a text stays valid until that text is set or asked for again. One thread
// at a time.
class ZN_INTERNET_EXPORT CHttp
{
public:
    enum Action { ActionPost = 1, ActionGet = 2 };
    // Tells how a reply may be packed. "Kept" types leave it packed, and "IfEncoded" types unpack it only when the
    // server calls it gzip. "Marked" replies have a fixed text before the packed data.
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
    // Files are posted one by one (SendPlain) or together in one archive. ReceiveArchive unpacks a downloaded archive
    // of either kind.
    enum SendMode { SendPlain = 0, SendCabinet = 1, SendPacked = 2, ReceivePlain = 0, ReceiveArchive = 1 };

    CHttp();
    ~CHttp();
    CHttp(const CHttp&) = delete;
    CHttp& operator=(const CHttp&) = delete;

    // The URL is only the path with its query. Blanks are escaped, and existing escapes stay as they are.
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
    // The user name and password are sent only when the server asks for them.
    void SetUsername(const ZnChar* user, const ZnChar* password);
    void SetUsername(const char* user, const char* password);

    // The action is the HTTP verb. It is "GET" by default, and adding anything to post makes it "POST".
    void SetAction(const ZnChar* verb);
    void SetAction(const char* verb);
    void SetAction(Action action);
    const ZnChar* GetAction() const;
    const char* GetActionAnsi() const;
    // The accept types are only kept for the caller; they are never sent.
    void SetAcceptTypes(const ZnChar* types);
    void SetAcceptTypes(const char* types);
    const ZnChar* GetAcceptTypes() const;
    const char* GetAcceptTypesAnsi() const;

    // The flags are those of RequestFlags, of which Secure asks for HTTPS.
    void SetFlags(unsigned flags);
    unsigned GetFlags() const;
    void AddFlags(unsigned bits, bool set);
    void SetSecure(bool secure);
    bool GetSecure() const;

    // Sets how many milliseconds connecting may take, and how long the line may be silent. A value of 0 keeps the
    // default, which is 60 seconds for connecting and 300 for silence.
    void SetTimeout(unsigned timeout) { SetTimeouts(timeout, timeout); }
    void SetTimeouts(unsigned connect, unsigned silence);

    void SetEncodingType(EncodingType type);
    EncodingType GetEncodingType() const;
    void SetSendMode(SendMode mode);
    SendMode GetSendMode() const;
    void SetReceiveMode(SendMode mode);
    SendMode GetReceiveMode() const;
    // The send filename is the path at which the archive of the posted files is written.
    void SetSendFilename(const ZnChar* path);
    void SetSendFilename(const char* path);
    const ZnChar* GetSendFilename() const;
    const char* GetSendFilenameAnsi() const;
    // The files from a received archive get this base name, and each keeps its own extension.
    void SetExtractBaseName(const ZnChar* name);
    void SetExtractBaseName(const char* name);
    const ZnChar* GetExtractBaseName() const;
    const char* GetExtractBaseNameAnsi() const;

    // The progress object follows the transfer and can stop it, even while the server is silent. It is borrowed.
    void SetProgressInfo(CProgressInfo* progress);
    CProgressInfo* GetProgressInfo() const;

    void AddHeaders(const ZnChar* lines);
    void AddHeaders(const char* lines);
    void RemoveFromHeaders(const ZnChar* name);
    void RemoveFromHeaders(const char* name);
    void ResetHeaders();

    // A missing file isn't added. Without `name`, the file is posted under its own name.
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

    // These fetch the body of the reply, which can be done only once. On failure a string or buffer keeps what it had,
    // but a file may hold a part of the body. A string gets no more than the first 16 MB.
    CHttpResult QueryToFile(const ZnChar* path);
    CHttpResult QueryToFile(const char* path);
    CHttpResult QueryToString(ZnInternet::CZniString& text);
    CHttpResult QueryToHttpBuffer(ZnInternet::CHttpBuffer& buffer);
    CHttpResult QueryToBuffer(CByteBuffer& buffer);

    // Returns the status line and the headers of the reply, each followed by CR LF.
    const ZnChar* GetHeaders();
    const char* GetHeadersAnsi();
    // Returns an empty text when the reply has no header of that name.
    const ZnChar* GetHeader(const ZnChar* name);
    const char* GetHeaderAnsi(const char* name);
    // Returns the file name from the reply's Content-Disposition header, including any quotes.
    const ZnChar* GetReturnedFilename();
    const char* GetReturnedFilenameAnsi();
    // Returns the reply's Content-Length, or 0 when the server didn't give one.
    unsigned GetReturnedLength();
    QStringList GetExtractedFiles() const;

    // Describes the last failure, until the next Open.
    ZnInternet::CErrorInfo& ErrorInfo();
    const ZnInternet::CErrorInfo& ErrorInfo() const;
    bool GetErrorDescription(ZnInternet::CZniString& text) const;

private:
    std::unique_ptr<CZnHttpData> m_data;
};

// Creates a request, which the caller must delete.
extern "C" ZN_INTERNET_EXPORT CHttp* CreateHttp();
