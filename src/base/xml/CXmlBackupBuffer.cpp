#include "base/xml/CXmlBackupBuffer.h"

void CXmlBackupBuffer::SetSource(CXMLBasicFile* source)
{
    m_source = source;
    Reset();
}

void CXmlBackupBuffer::Reset()
{
    m_chunk = nullptr;
    m_joined = {};
    m_active = &m_joined;
    m_origin = 0;
    m_before = 0;
    m_line = 0;
    m_lineStart = 0;
    if (m_source)
        m_source->Rewind();
}

// The next chunk, once the last one is used up.
CXmlBuffer* CXmlBackupBuffer::FetchNext()
{
    if (!m_chunk || !m_chunk->HasMore())
        m_chunk = m_source ? m_source->ReadBuffer() : nullptr;
    return m_chunk;
}

// position and before are those of the buffer's current character.
void CXmlBackupBuffer::Enter(CXmlBuffer* buffer, qint64 position, ZnChar before)
{
    m_active = buffer;
    m_origin = position - buffer->GetPosition();
    m_before = before;
}

bool CXmlBackupBuffer::EnterNextBuffer()
{
    const qint64 position = GetPosition();
    const ZnChar before = GetPrevChar();
    m_joined = {};
    CXmlBuffer* const next = FetchNext();
    Enter(next ? next : &m_joined, position, before);
    return next;
}

// Copies the unread end of the active buffer and the start of what follows it into one
// piece. There is always room: whoever asks has fewer than MaxAhead characters left.
bool CXmlBackupBuffer::JoinNextBuffer()
{
    const qint64 position = GetPosition();
    const ZnChar before = GetPrevChar();
    int length = m_active->GetRemaining();
    std::copy(m_active->GetCursor(), m_active->GetEnd(), m_storage);
    m_active->Forward(length);

    CXmlBuffer* const next = FetchNext();
    if (next) {
        const int added = std::min(next->GetRemaining(), 2 * MaxAhead - length);
        std::copy_n(next->GetCursor(), added, m_storage + length);
        next->Forward(added);
        length += added;
    }
    m_joined = CXmlBuffer(m_storage, length);
    Enter(&m_joined, position, before);
    return next;
}

bool CXmlBackupBuffer::MatchAndSkip(QStringView text)
{
    EnsureAhead(static_cast<int>(text.size()));
    if (!GetAhead().startsWith(text))
        return false;
    Skip(static_cast<int>(text.size()));
    return true;
}
