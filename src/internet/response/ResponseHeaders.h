#pragma once

#include "internet/text/CAnsiViewText.h"

#include <map>

class CHttpFile;

// The headers of a request's current reply, and what they tell about its body.
class ResponseHeaders
{
public:
    // Reads the headers, unless they were read already since the last Clear.
    void Load(const CHttpFile& request);
    void Clear();

    const CAnsiViewText& GetBlock() const { return m_block; }
    // The result stays valid until the same name is asked for again.
    const CAnsiViewText& GetValue(const QString& name);

    // The file name is empty and the length is 0 unless the reply's status is 200.
    const CAnsiViewText& GetFileName() const { return m_fileName; }
    qint64 GetLength() const { return m_length; }
    bool IsGzip() const;
    // True when a Content-Disposition header named UTF-8. That carries over to later replies that name no charset.
    bool IsUtf8() const { return m_charset == Charset::Utf8; }

private:
    enum class Charset { None, Utf8, Latin1 };

    void ReadDisposition(const QString& disposition);

    bool m_isLoaded = false;
    CAnsiViewText m_block;
    std::map<QString, CAnsiViewText> m_values;
    CAnsiViewText m_fileName;
    qint64 m_length = 0;
    Charset m_charset = Charset::None;
};
