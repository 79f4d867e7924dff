#pragma once

#include "base/files/CByteBuffer.h"
#include "internet/CHttpResult.h"

#include <QString>

#include <limits>

class CHttpGenericFile;
class CZnHttpData;

// Fetches the body of a request's reply and unpacks it as the request's encoding type and
// receive mode say.
class ResponseReader
{
public:
    explicit ResponseReader(CZnHttpData& data) : m_data(data) {}

    // An error page is stored like any other. When unpacking fails, what was received stays
    // beside path.
    CHttpResult ReadToFile(const QString& path);
    // Gives the body without unpacking it, and at most its first `limit` bytes. On failure `body` stays as it was.
    CHttpResult ReadToBuffer(CByteBuffer& body, qint64 limit = NoLimit);
    // Reads no more than 16 MB, so that no server can fill the memory.
    CHttpResult ReadToText(QString& text);

private:
    static constexpr qint64 NoLimit = std::numeric_limits<qint64>::max();

    CHttpResult ReadInto(CHttpGenericFile& sink, qint64 limit = NoLimit);
    CHttpResult SkipMarker();
    CHttpResult Receive(const QString& path);

    CZnHttpData& m_data;
};
