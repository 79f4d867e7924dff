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

    // Gives the next name, which stays valid until the next call. At the end it returns false and gives null.
    bool Next(const ZnChar*& name);
    bool Next(const char*& name);

private:
    bool MoveToNext();

    QStringList m_names;
    int m_next = 0;
    CAnsiViewText m_current;
};
