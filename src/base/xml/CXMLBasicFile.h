#pragma once

#include "base/xml/CXmlBuffer.h"

#include <QtGlobal>

// Interface of a source from which CXMLFile takes its text, a chunk at a time. The source must stay alive until the
// reading is over.
class CXMLBasicFile
{
public:
    virtual ~CXMLBasicFile() = default;

    // Returns the next chunk, or an empty one at the end. The characters belong to the source and are valid until the
    // next ReadBuffer or Rewind.
    virtual CXmlBuffer ReadBuffer() = 0;

    // These serve to show progress. Each kind of source chooses its own unit.
    virtual qint64 GetSize() const = 0;
    virtual qint64 GetPosition() const = 0;

    // Goes back to the start of the text. Returns false when the source can't do that.
    virtual bool Rewind() = 0;
    virtual void Close() {}
};
