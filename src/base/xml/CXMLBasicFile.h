#pragma once

#include "base/xml/CXmlBuffer.h"

#include <QtGlobal>

// Where the XML reader takes its text from, a chunk at a time. The owner prepares it,
// attaches it to a CXMLFile and keeps it until the reading is over.
class CXMLBasicFile
{
public:
    virtual ~CXMLBasicFile() = default;

    // The next chunk; an empty one at the end. Its characters belong to the source and are
    // valid until the next call, a Rewind or the end of the source.
    virtual CXmlBuffer ReadBuffer() = 0;

    // Progress, in units of the source's own.
    virtual qint64 GetSize() const = 0;
    virtual qint64 GetPosition() const = 0;

    // Back to the start of the text; false when the source can't.
    virtual bool Rewind() = 0;
    virtual void Close() {}
};
