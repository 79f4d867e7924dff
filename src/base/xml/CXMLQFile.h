#pragma once

#include "base/text/TextCodec.h"
#include "base/xml/CXMLBasicFile.h"

#include <QTextStream>

class QIODevice;

// An XML source that reads an open QIODevice, which the caller owns and keeps alive. A byte order mark selects the
// encoding; without one it is Windows-1252.
class CXMLQFile : public CXMLBasicFile
{
public:
    // Starts reading from the device. This can't fail.
    bool Attach(QIODevice* device);
    // Sets the device that GetSize, GetPosition and CloseDevice use, without reading text from it.
    void SetDevice(QIODevice* device) { m_device = device; }
    void CloseDevice();

    CXmlBuffer ReadBuffer() override;
    // Size and position are in bytes.
    qint64 GetSize() const override;
    qint64 GetPosition() const override;
    // A sequential device stays where it is, and the result is still true.
    bool Rewind() override;

protected:
    // A codec that has a Qt name is used whatever byte order mark the text has.
    void Attach(QIODevice* device, ZnTextEncoding::TextCodec codec);

private:
    QIODevice* m_device = nullptr;
    QTextStream m_stream;
    QString m_chunk;
};
