#pragma once

#include "base/xml/CXMLQFile.h"

#include <QFile>

// An XML source that opens a file by its path. Set the codec before Open, because the encoding that the document
// declares is ignored.
class CXMLDefaultFile : public CXMLQFile, public CTextEncodingFormat
{
public:
    using CTextEncodingFormat::CTextEncodingFormat;

    [[nodiscard]] bool Open(const QString& path);
    void Close() override { m_file.close(); }

private:
    QFile m_file;
};
