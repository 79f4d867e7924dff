#pragma once

#include "base/files/CTextFile.h"
#include "base/xml/CXmlWriteBase.h"

// Writes XML into a file with CR LF line ends. The owner opens File before writing, and learns from File.Close()
// whether everything was written.
class CXmlWriteTextFile : public CXmlWriteBase
{
public:
    using CXmlWriteBase::CXmlWriteBase;

    void Output(const char* text) override { File.WriteString(text); }

    CTextFile File;
};
