#pragma once

#include "base/strings/QCString.h"
#include "platform/text/ZnChar.h"

#include <QStringView>

#include <string>

// The text of one XML node. The reader's caller should reuse one object for all nodes, so that its memory is allocated
// only once. Null pointers count as empty texts.
class CXmlValue
{
public:
    // The text is terminated, and valid until the value changes.
    const ZnChar* GetText() const { return m_text.c_str(); }
    int GetLength() const { return static_cast<int>(m_text.size()); }
    QStringView GetView() const { return {m_text.data(), GetLength()}; }
    QCString GetQCString() const { return QCString(GetText(), GetLength()); }

    bool IsEmpty() const { return m_text.empty(); }
    // True when the text is empty or has nothing but ' ' characters.
    bool IsBlank() const { return m_text.find_first_not_of(u' ') == std::u16string::npos; }

    // Narrow texts are Latin-1.
    bool IsName(const ZnChar* name) const { return name ? m_text == name : IsEmpty(); }
    bool IsNameA(const char* name) const { return GetView() == QLatin1String(name); }
    bool IsNotName(const ZnChar* name) const { return !IsName(name); }
    bool IsNotNameA(const char* name) const { return !IsNameA(name); }
    // Both return 0 when the texts are equal.
    int CompareNoCase(const ZnChar* name) const
    {
        return GetView().compare(QStringView(name, TextLength(name)), Qt::CaseInsensitive);
    }
    int CompareNoCaseA(const char* name) const { return GetView().compare(QLatin1String(name), Qt::CaseInsensitive); }

    void Clear() { m_text.clear(); }
    void Reserve(int count) { m_text.reserve(m_text.size() + static_cast<std::size_t>(count)); }
    void Assign(const CXmlValue& other) { m_text = other.m_text; }
    void AssignText(const ZnChar* text) { m_text.assign(text ? text : u""); }
    void Append(const CXmlValue& other) { m_text += other.m_text; }
    void AppendText(const ZnChar* text) { m_text.append(text ? text : u""); }
    void AppendChars(const ZnChar* text, int count) { m_text.append(text, static_cast<std::size_t>(count)); }
    // A NUL is ignored.
    void AppendChar(ZnChar character)
    {
        if (character)
            m_text.push_back(character);
    }
    void AppendCodePoint(char32_t character)
    {
        if (QChar::requiresSurrogates(character))
            m_text.push_back(QChar::highSurrogate(character));
        AppendChar(
            QChar::requiresSurrogates(character) ? QChar::lowSurrogate(character) : static_cast<ZnChar>(character));
    }

private:
    std::u16string m_text;
};
