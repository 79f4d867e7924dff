#pragma once

#include "base/files/CByteBuffer.h"
#include "internet/CHttpResult.h"

#include <QString>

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
    // Gives the body without unpacking it. On failure `body` stays as it was.
    CHttpResult ReadToBuffer(CByteBuffer& body);
    CHttpResult ReadToText(QString& text);

private:
    CHttpResult ReadInto(CHttpGenericFile& sink);
    CHttpResult SkipMarker();
    CHttpResult Receive(const QString& path);

    CZnHttpData& m_data;
};
