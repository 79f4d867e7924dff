#pragma once

#include "base/xml/CXMLBasicFile.h"
#include "base/xml/CXmlValue.h"

// Joins the chunks of a source into one stream of characters for CXMLFile, and counts lines and columns. It can look
// ahead across the end of a chunk, but back by one character only.
class CXmlBackupBuffer
{
public:
    // How far EnsureAhead can look.
    static constexpr int MaxAhead = 32;

    // Starts reading at the beginning of the source, which the caller still owns. A null source has no input.
    void SetSource(CXMLBasicFile* source);
    void Reset();

    // True when there is a current character. The functions below that read or consume one need that.
    bool EnsureData() { return m_window.HasMore() || EnterNextBuffer(); }
    // Makes count characters, starting with the current one, readable through GetAhead. Returns false when the input
    // ends earlier; GetAhead then has what is left.
    bool EnsureAhead(int count)
    {
        while (m_window.GetRemaining() < count) {
            if (!JoinNextBuffer())
                return false;
        }
        return true;
    }

    ZnChar GetChar() const { return m_window.GetChar(); }
    // The character consumed last; 0 at the start.
    ZnChar GetPrevChar() const { return m_window.GetPosition() > 0 ? m_window.GetPrevChar() : m_before; }
    // Returns the characters from the current one on that are readable in one piece.
    QStringView GetAhead() const { return {m_window.GetCursor(), m_window.GetRemaining()}; }

    void Advance()
    {
        const bool endsLine = GetChar() == u'\n';
        m_window.Forward(1);
        if (endsLine) {
            ++m_line;
            m_lineStart = GetPosition();
        }
    }
    // Consumes count characters of GetAhead. They must not include a line feed, which wouldn't be counted.
    void Skip(int count) { m_window.Forward(count); }
    bool MatchAndSkip(QStringView text);

    // Appends characters to value until stops(character) is true; stops must be true for a line feed. Returns false
    // when the chunk ended first, so that the run may continue in the next one.
    template<class Stops> bool AppendUntil(CXmlValue& value, Stops stops)
    {
        const ZnChar* const begin = m_window.GetCursor();
        const ZnChar* const end = m_window.GetEnd();
        const ZnChar* at = begin;
        while (at != end && !stops(*at))
            ++at;
        const int count = static_cast<int>(at - begin);
        value.AppendChars(begin, count);
        m_window.Forward(count);
        return at != end;
    }

    // Lines, columns and positions count from 0.
    int GetLine() const { return m_line; }
    int GetColumn() const { return static_cast<int>(GetPosition() - m_lineStart); }
    qint64 GetPosition() const { return m_origin + m_window.GetPosition(); }

private:
    bool EnterNextBuffer();
    bool JoinNextBuffer();
    CXmlBuffer FetchNext();
    void Enter(const CXmlBuffer& buffer);

    CXMLBasicFile* m_source = nullptr;
    CXmlBuffer m_window;            // the piece being read: a chunk or m_storage
    CXmlBuffer m_rest;              // what follows m_storage in its chunk
    ZnChar m_storage[2 * MaxAhead]; // the characters around the end of a chunk
    qint64 m_origin = 0;            // position of the first character of m_window
    ZnChar m_before = 0;            // the character before m_window
    int m_line = 0;
    qint64 m_lineStart = 0;
};
