#pragma once

#include "base/strings/QCString.h"

#include <string>
#include <vector>

// Splits a line of text into fields at a separator. Empty fields count, so n separators give n + 1 fields; only an
// empty text has none. The fields are copies and stay valid until the next split.
class CStringTokenizer
{
public:
    CStringTokenizer() = default;
    // Splits at TAB characters, without escapes.
    explicit CStringTokenizer(const QString& text) { SplitQCString(text, '\t'); }

    void SplitQCString(const QString& text, ZnChar separator) { Split(ToZnChars(text), separator); }
    void Split(const ZnChar* text, ZnChar separator) { SplitText(text, separator, false); }
    // A backslash takes the next character literally and is removed itself.
    void SplitEscaped(const ZnChar* text, ZnChar separator) { SplitText(text, separator, true); }
    void SplitText(const ZnChar* text, ZnChar separator, bool escapes);
    void Clear();

    int GetCount() const { return static_cast<int>(m_starts.size()); }
    // Returns the terminated text of a field. The index isn't checked.
    const ZnChar* GetAt(int index) const { return m_text.data() + m_starts[static_cast<std::size_t>(index)]; }
    const ZnChar* GetToken(int index) const { return GetAt(index); }

private:
    // All fields in a row, each followed by a NUL.
    std::u16string m_text;
    std::vector<std::size_t> m_starts;
};
