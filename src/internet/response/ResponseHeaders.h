#pragma once

#include "internet/text/CAnsiViewText.h"

#include <map>

class CHttpFile;

// The headers of a request's current reply, and what they tell about its body.
class ResponseHeaders
{
public:
    // Reads them once for each reply.
    void Load(const CHttpFile& request);
    void Clear();

    const CAnsiViewText& GetBlock() const { return m_block; }
    // Stays where it is until the same name is asked for again.
    const CAnsiViewText& GetValue(const QString& name);

    // Both as the headers name them now; empty and 0 for a page that isn't the one that
    // was asked for.
    const CAnsiViewText& GetFileName() const { return m_fileName; }
    qint64 GetLength() const { return m_length; }
    bool IsGzip() const;
    // Whether a reply named UTF-8 as its charset; that holds for later ones too.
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
