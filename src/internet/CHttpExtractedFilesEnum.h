#pragma once

#include "internet/InternetExport.h"
#include "internet/text/CAnsiViewText.h"

#include <QStringList>

class CHttp;

// Walks the names of the files that a request took out of its last downloaded archive.
class ZN_INTERNET_EXPORT CHttpExtractedFilesEnum
{
public:
    explicit CHttpExtractedFilesEnum(const CHttp* http);
    ~CHttpExtractedFilesEnum();

    // False at the end, and name is null then. It stays valid until the next call.
    bool Next(const ZnChar*& name);
    bool Next(const char*& name);

private:
    bool MoveToNext();

    QStringList m_names;
    int m_next = 0;
    CAnsiViewText m_current;
};
