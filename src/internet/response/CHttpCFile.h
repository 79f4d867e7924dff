#pragma once

#include "internet/files/CFile.h"
#include "internet/response/CHttpGenericFile.h"

// Writes a reply into an open file, which must outlive it.
class CHttpCFile : public CHttpGenericFile
{
public:
    explicit CHttpCFile(ZnFile::CFile& file) : m_file(file) {}

    void Write(const void* bytes, int count) override { m_file.WriteAll(bytes, count); }

private:
    ZnFile::CFile& m_file;
};
