#include "base/xml/CXMLQFile.h"

#include "platform/text/CodePage.h"

#include <QIODevice>
#include <QTextCodec>

namespace {

constexpr int chunkLength = 16384;

} // namespace

bool CXMLQFile::Attach(QIODevice* device)
{
    Attach(device, ZnTextEncoding::TextCodec::None);
    return true;
}

void CXMLQFile::Attach(QIODevice* device, ZnTextEncoding::TextCodec codec)
{
    const QCString name = GetTextCodecQtName(codec);
    SetDevice(device);
    m_stream.setDevice(device);
    m_stream.setCodec(
        name.isEmpty() ? QTextCodec::codecForName("windows-1252") : QTextCodec::codecForName(name.toLatin1()));
    m_stream.setAutoDetectUnicode(name.isEmpty());
}

void CXMLQFile::CloseDevice()
{
    if (m_device)
        m_device->close();
}

CXmlBuffer CXMLQFile::ReadBuffer()
{
    m_chunk = m_stream.device() ? m_stream.read(chunkLength) : QString();
    return {ToZnChars(m_chunk), m_chunk.size()};
}

qint64 CXMLQFile::GetSize() const
{
    return m_device ? m_device->size() : 0;
}

qint64 CXMLQFile::GetPosition() const
{
    return m_device ? m_device->pos() : 0;
}

bool CXMLQFile::Rewind()
{
    const QIODevice* device = m_stream.device();
    if (!device || !device->isOpen())
        return false;
    return device->isSequential() || m_stream.seek(0);
}
