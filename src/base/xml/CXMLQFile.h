#pragma once

#include "base/text/TextCodec.h"
#include "base/xml/CXMLBasicFile.h"

#include <QTextStream>

class QIODevice;

// The text of an open device, which the caller owns and keeps alive. Its byte order
// mark tells the encoding; without one it is Windows-1252.
class CXMLQFile : public CXMLBasicFile
{
public:
    // Always true.
    bool Attach(QIODevice* device);
    // Names the device for its size, position and closing, without reading text from it.
    void SetDevice(QIODevice* device) { m_device = device; }
    void CloseDevice();

    CXmlBuffer ReadBuffer() override;
    // In bytes.
    qint64 GetSize() const override;
    qint64 GetPosition() const override;
    // A device that can't seek goes on where it is.
    bool Rewind() override;

protected:
    // No byte order mark decides when codec has a Qt name.
    void Attach(QIODevice* device, ZnTextEncoding::TextCodec codec);

private:
    QIODevice* m_device = nullptr;
    QTextStream m_stream;
    QString m_chunk;
};
