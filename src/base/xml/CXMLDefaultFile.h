#pragma once

#include "base/xml/CXMLQFile.h"

#include <QFile>

// A file by its path. Set the codec before Open: the encoding that a document names in
// its declaration is never looked at.
class CXMLDefaultFile : public CXMLQFile, public CTextEncodingFormat
{
public:
    using CTextEncodingFormat::CTextEncodingFormat;

    bool Open(const QString& path);
    void Close() override { m_file.close(); }

private:
    QFile m_file;
};
