#pragma once

#include "base/xml/CXmlWriteBase.h"

// These write XML into a text in memory. The wide form holds one byte in each character.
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
