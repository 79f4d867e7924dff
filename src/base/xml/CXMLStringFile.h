#pragma once

#include "base/xml/CXMLBasicFile.h"

// An XML source that reads a text in memory without copying it. The caller keeps the text alive and unchanged.
class CXMLStringFile : public CXMLBasicFile
{
public:
    // A negative count reads up to the terminator. This can't fail.
    bool SetText(const ZnChar* text, int count = -1)
    {
        m_buffer = CXmlBuffer(text, count < 0 ? TextLength(text) : count);
        return true;
    }

    // Returns all the remaining text as one chunk.
    CXmlBuffer ReadBuffer() override
    {
        const CXmlBuffer rest = m_buffer;
        m_buffer.Forward(m_buffer.GetRemaining());
        return rest;
    }
    // Size and position are in characters.
    qint64 GetSize() const override { return m_buffer.GetLength(); }
    qint64 GetPosition() const override { return m_buffer.GetPosition(); }
    bool Rewind() override
    {
        m_buffer.SetPosition(0);
        return true;
    }

private:
    CXmlBuffer m_buffer;
};
