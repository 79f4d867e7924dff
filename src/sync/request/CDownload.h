#pragma once

#include "base/files/CTemporaryFile.h"
#include "sync/request/CHttpBase.h"

class CReadWindow;
struct CSyncIdentity;

// A request whose reply is stored in a temporary file, unpacked if it came packed. The file is removed with this
// object, so a caller that wants to keep it must copy it.
class CDownload : public CHttpBase
{
public:
    // Sends the request and fetches the reply. The window is null when the request isn't for a table.
    CZnErrorDataPtr Run(const CReadWindow* window, const CSyncIdentity& identity);

    // The path of the reply; empty unless the reply came whole.
    const QString& GetReplyFile() const { return m_replyFile; }
    // True when the service answered with a text instead of the file that was asked for.
    bool IsTextReply();

protected:
    explicit CDownload(const char* connection) : CHttpBase(connection, "downloads", CHttp::EncodingGzipIfEncoded) {}

    // Sets the request's address and the text that it posts.
    virtual void PrepareRequest(const CReadWindow* window, const CSyncIdentity& identity) = 0;

private:
    CZnErrorDataPtr FetchReply();

    CTemporaryFile m_file;
    QString m_replyFile;
};
