#pragma once

#include "base/files/CByteBuffer.h"
#include "internet/response/CHttpGenericFile.h"

// Appends a reply to a buffer, which must outlive it.
class CHttpCMemFile : public CHttpGenericFile
{
public:
    explicit CHttpCMemFile(CByteBuffer& buffer) : m_buffer(buffer) {}

    void Write(const void* bytes, int count) override { m_buffer.append(static_cast<const char*>(bytes), count); }

private:
    CByteBuffer& m_buffer;
};
