#pragma once

#include "base/xml/CXMLBasicFile.h"
#include "base/xml/CXmlValue.h"

// Joins the chunks of a source into one stream of characters, with lines and columns.
// The reader looks ahead of the current character, never back further than one.
class CXmlBackupBuffer
{
public:
    // How far EnsureAhead can look.
    static constexpr int MaxAhead = 32;

    // Takes the source, which stays the caller's, from its start. Null: no input.
    void SetSource(CXMLBasicFile* source);
    void Reset();

    // Whether there is a current character. Everything below needs one.
    bool EnsureData() { return m_active->HasMore() || EnterNextBuffer(); }
    // Makes count characters from the current one on readable in one piece; false, and
    // fewer, when the input ends before.
    bool EnsureAhead(int count)
    {
        while (m_active->GetRemaining() < count) {
            if (!JoinNextBuffer())
                return false;
        }
        return true;
    }

    ZnChar GetChar() const { return m_active->GetChar(); }
    // The character consumed last; 0 at the start.
    ZnChar GetPrevChar() const { return m_active->GetPosition() > 0 ? m_active->GetPrevChar() : m_before; }
    // What EnsureAhead made readable.
    QStringView GetAhead() const { return {m_active->GetCursor(), m_active->GetRemaining()}; }

    void Advance()
    {
        const bool endsLine = GetChar() == u'\n';
        m_active->Forward(1);
        if (endsLine) {
            ++m_line;
            m_lineStart = GetPosition();
        }
    }
    // Characters of GetAhead, without a line feed among them.
    void Skip(int count) { m_active->Forward(count); }
    bool MatchAndSkip(QStringView text);

    // Consumes characters into value until stops(character) is true, which it must be for
    // a line feed. False when a chunk ended first: there may be more.
    template<class Stops> bool AppendUntil(CXmlValue& value, Stops stops)
    {
        const ZnChar* const begin = m_active->GetCursor();
        const ZnChar* const end = m_active->GetEnd();
        const ZnChar* at = begin;
        while (at != end && !stops(*at))
            ++at;
        const int count = static_cast<int>(at - begin);
        value.AppendChars(begin, count);
        m_active->Forward(count);
        return at != end;
    }

    // All from 0 on.
    int GetLine() const { return m_line; }
    int GetColumn() const { return static_cast<int>(GetPosition() - m_lineStart); }
    qint64 GetPosition() const { return m_origin + m_active->GetPosition(); }

private:
    bool EnterNextBuffer();
    bool JoinNextBuffer();
    CXmlBuffer* FetchNext();
    void Enter(CXmlBuffer* buffer, qint64 position, ZnChar before);

    CXMLBasicFile* m_source = nullptr;
    CXmlBuffer* m_chunk = nullptr;    // the source's, read up to its cursor
    ZnChar m_storage[2 * MaxAhead];   // the characters around the end of a chunk
    CXmlBuffer m_joined;              // those of m_storage
    CXmlBuffer* m_active = &m_joined; // where the current character is
    qint64 m_origin = 0;              // position of the first character of m_active
    ZnChar m_before = 0;              // the character before it
    int m_line = 0;
    qint64 m_lineStart = 0;
};
