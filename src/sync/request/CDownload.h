#pragma once

#include "sync/request/CHttpBase.h"
#include "sync/request/CTemporaryFile.h"

class CReadWindow;
struct CSyncIdentity;

// A request whose reply is a file, unpacked when it came packed. The file goes with this
// object: whoever keeps it copies it.
class CDownload : public CHttpBase
{
public:
    // Asks, and fetches the reply. The window is null for what isn't a table.
    CZnErrorDataPtr Run(const CReadWindow* window, const CSyncIdentity& identity);

    // Empty unless the reply came whole.
    const QString& GetReplyFile() const { return m_replyFile; }
    // What came is a text for the planner, not the file that was asked for.
    bool IsTextReply();

protected:
    explicit CDownload(const char* connection) : CHttpBase(connection, "downloads", CHttp::EncodingGzipIfEncoded) {}

    // Posts what the service has to know.
    virtual void PrepareRequest(const CReadWindow* window, const CSyncIdentity& identity) = 0;

private:
    CZnErrorDataPtr FetchReply();

    CTemporaryFile m_file;
    QString m_replyFile;
};
