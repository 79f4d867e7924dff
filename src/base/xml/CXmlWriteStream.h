#pragma once

#include "base/xml/CXmlWriteBase.h"

#include <ostream>

// Writes XML into a stream, which the caller owns.
class CXmlWriteStream : public CXmlWriteBase
{
public:
    explicit CXmlWriteStream(std::ostream& stream, TextCodec codec = TextCodec::Iso8859_1, int options = 0)
        : CXmlWriteBase(codec, options), m_stream(stream)
    {
    }

    void Output(const char* text) override { m_stream << text; }

private:
    std::ostream& m_stream;
};
