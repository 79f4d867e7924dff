#pragma once

#include "base/xml/CXmlWriteBase.h"

// XML into a text in memory: its bytes, or one character a byte.
class CXmlWriteStringA : public CXmlWriteBase
{
public:
    using CXmlWriteBase::CXmlWriteBase;

    void Output(const char* text) override { Text.Append(text); }

    CSafeStringBuilderA Text;
};

class CXmlWriteString : public CXmlWriteBase
{
public:
    using CXmlWriteBase::CXmlWriteBase;

    void Output(const char* text) override { Text.AppendA(text); }

    CSafeStringBuilder Text;
};
