#include "internet/response/ResponseHeaders.h"

#include "internet/text/HeaderLines.h"
#include "internet/transport/CHttpFile.h"

void ResponseHeaders::Load(const CHttpFile& request)
{
    if (std::exchange(m_isLoaded, true))
        return;
    QString block;
    request.QueryText(CHttpFile::Info::RawHeaders, block);
    m_block = block;

    int status = 0;
    if (request.QueryStatus(status) && status == 200) {
        m_length = std::max<qint64>(HeaderLines::GetValue(block, QStringLiteral("Content-Length")).toLongLong(), 0);
        ReadDisposition(HeaderLines::GetValue(block, QStringLiteral("Content-Disposition")));
    }
}

void ResponseHeaders::Clear()
{
    m_isLoaded = false;
    m_block = {};
    m_fileName = {};
    m_length = 0;
}

const CAnsiViewText& ResponseHeaders::GetValue(const QString& name)
{
    return m_values[name] = HeaderLines::GetValue(m_block.Get(), name);
}

bool ResponseHeaders::IsGzip() const
{
    return HeaderLines::GetValue(m_block.Get(), QStringLiteral("Content-Encoding")).contains(QLatin1String("gzip"));
}

void ResponseHeaders::ReadDisposition(const QString& disposition)
{
    const auto textAfter = [&disposition](QLatin1String key) {
        const int start = disposition.indexOf(key);
        return start < 0 ? QString() : disposition.mid(start + key.size());
    };
    const QString encodedName = textAfter(QLatin1String("filename*="));
    if (encodedName.startsWith(QLatin1String("UTF-8"), Qt::CaseInsensitive))
        m_charset = Charset::Utf8;
    else if (encodedName.startsWith(QLatin1String("ISO-8859-1"), Qt::CaseInsensitive))
        m_charset = Charset::Latin1;
    if (!disposition.contains(QLatin1String("filename*=")))
        m_fileName = textAfter(QLatin1String("filename="));
}
