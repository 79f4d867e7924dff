#include "base/xml/CXmlBackupBuffer.h"

#include <utility>

void CXmlBackupBuffer::SetSource(CXMLBasicFile* source)
{
    m_source = source;
    Reset();
}

void CXmlBackupBuffer::Reset()
{
    m_window = {};
    m_rest = {};
    m_origin = 0;
    m_before = 0;
    m_line = 0;
    m_lineStart = 0;
    if (m_source)
        m_source->Rewind();
}

CXmlBuffer CXmlBackupBuffer::FetchNext()
{
    if (m_rest.HasMore())
        return std::exchange(m_rest, {});
    return m_source ? m_source->ReadBuffer() : CXmlBuffer();
}

// Makes buffer the window, without changing the position in the stream.
void CXmlBackupBuffer::Enter(const CXmlBuffer& buffer)
{
    m_origin = GetPosition() - buffer.GetPosition();
    m_window = buffer;
}

bool CXmlBackupBuffer::EnterNextBuffer()
{
    m_before = GetPrevChar();
    Enter(FetchNext());
    return m_window.HasMore();
}

// Copies the unread end of the window and the start of what follows it into one piece.
// There is always room: whoever asks has fewer than MaxAhead characters left.
bool CXmlBackupBuffer::JoinNextBuffer()
{
    m_before = GetPrevChar();
    const int left = m_window.GetRemaining();
    std::copy(m_window.GetCursor(), m_window.GetEnd(), m_storage);

    m_rest = FetchNext();
    const int added = std::min(m_rest.GetRemaining(), 2 * MaxAhead - left);
    std::copy_n(m_rest.GetCursor(), added, m_storage + left);
    m_rest.Forward(added);
    Enter(CXmlBuffer(m_storage, left + added));
    return added > 0;
}

bool CXmlBackupBuffer::MatchAndSkip(QStringView text)
{
    EnsureAhead(static_cast<int>(text.size()));
    if (!GetAhead().startsWith(text))
        return false;
    Skip(static_cast<int>(text.size()));
    return true;
}
