#pragma once

#include "base/xml/CXMLBasicFile.h"

// A text in memory, read in place: the caller keeps it alive and unchanged.
class CXMLStringFile : public CXMLBasicFile
{
public:
    // A negative count reads up to the terminator. Always true.
    bool SetText(const ZnChar* text, int count = -1)
    {
        m_buffer = CXmlBuffer(text, count < 0 ? TextLength(text) : count);
        return true;
    }

    // All that is left.
    CXmlBuffer ReadBuffer() override
    {
        const CXmlBuffer rest = m_buffer;
        m_buffer.Forward(m_buffer.GetRemaining());
        return rest;
    }
    // In characters.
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
