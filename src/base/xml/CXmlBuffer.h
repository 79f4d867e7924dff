#pragma once

#include "platform/text/ZnChar.h"

#include <algorithm>

// A view with a cursor over characters that somebody else owns.
class CXmlBuffer
{
public:
    CXmlBuffer() = default;
    CXmlBuffer(const ZnChar* text, int length) : m_start(text), m_cursor(text), m_end(text + length) {}

    bool HasMore() const { return m_cursor != m_end; }
    int GetRemaining() const { return static_cast<int>(m_end - m_cursor); }
    int GetPosition() const { return static_cast<int>(m_cursor - m_start); }
    int GetLength() const { return static_cast<int>(m_end - m_start); }

    const ZnChar* GetCursor() const { return m_cursor; }
    const ZnChar* GetEnd() const { return m_end; }

    // Returns the character at the cursor. HasMore must be true.
    ZnChar GetChar() const { return *m_cursor; }
    // Returns 0 at the start of the buffer.
    ZnChar GetPrevChar() const { return m_cursor == m_start ? ZnChar(0) : m_cursor[-1]; }

    // These don't check the bounds of the buffer.
    void Forward(int count) { m_cursor += count; }
    void SetPosition(int position) { m_cursor = m_start + position; }

private:
    const ZnChar* m_start = nullptr;
    const ZnChar* m_cursor = nullptr;
    const ZnChar* m_end = nullptr;
};
