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
    bool EnsureData() { return m_window.HasMore() || EnterNextBuffer(); }
    // Makes count characters from the current one on readable in one piece; false, and
    // fewer, when the input ends before.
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
    // What EnsureAhead made readable.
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
    // Characters of GetAhead, without a line feed among them.
    void Skip(int count) { m_window.Forward(count); }
    bool MatchAndSkip(QStringView text);

    // Consumes characters into value until stops(character) is true, which it must be for
    // a line feed. False when a chunk ended first: there may be more.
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

    // All from 0 on.
    int GetLine() const { return m_line; }
    int GetColumn() const { return static_cast<int>(GetPosition() - m_lineStart); }
    qint64 GetPosition() const { return m_origin + m_window.GetPosition(); }

private:
    bool EnterNextBuffer();
    bool JoinNextBuffer();
    CXmlBuffer FetchNext();
    void Enter(const CXmlBuffer& buffer);

    CXMLBasicFile* m_source = nullptr;
    CXmlBuffer m_window;            // what is read now: a chunk or m_storage
    CXmlBuffer m_rest;              // what follows m_storage in its chunk
    ZnChar m_storage[2 * MaxAhead]; // the characters around the end of a chunk
    qint64 m_origin = 0;            // position of the first character of m_window
    ZnChar m_before = 0;            // the character before it
    int m_line = 0;
    qint64 m_lineStart = 0;
};
