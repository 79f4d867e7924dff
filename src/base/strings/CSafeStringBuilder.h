#pragma once

#include "base/strings/QCString.h"
#include "platform/text/ZnChar.h"

#include <cstdint>
#include <cstdlib>
#include <memory>

// Builds a text of any length from many small pieces; a short text needs no heap memory. A pointer from GetText is
// valid until the next change. Not thread-safe.
template<class T> class CSafeStringBuilderBase
{
public:
    static constexpr int InlineSize = 128;

    CSafeStringBuilderBase() { Clear(); }
    Q_DISABLE_COPY_MOVE(CSafeStringBuilderBase)

    // A negative count appends up to the terminator.
    void Append(const T* text, int count = -1);
    // A NUL is ignored.
    void AppendChar(T character)
    {
        if (character)
            *Extend(1) = character;
    }
    void AppendInt(int value);
    void AppendUInt(unsigned value) { AppendUInt64(value, 10); }
    void AppendDecimalShort(std::int16_t value) { AppendInt(value); }
    void AppendDecimalUShort(std::uint16_t value) { AppendUInt(value); }
    void AppendUInt64(std::uint64_t value, int radix);
    void Assign(const T* text)
    {
        Clear();
        Append(text);
    }
    void Clear()
    {
        m_length = 0;
        *m_text = 0;
    }

    // The returned text is terminated.
    const T* GetText() const { return m_text; }
    int GetLength() const { return m_length; }
    bool IsEmpty() const { return GetLength() == 0; }

protected:
    void AppendRepeated(T character, int count);
    // Lengthens the text by count characters and returns the first of them. The caller must fill them all.
    T* Extend(int count)
    {
        if (count >= m_capacity - m_length)
            Grow(count);
        T* const added = m_text + m_length;
        m_length += count;
        m_text[m_length] = 0;
        return added;
    }

private:
    struct Free
    {
        void operator()(T* memory) const { std::free(memory); }
    };

    void Grow(int count);

    T m_inline[InlineSize];
    std::unique_ptr<T, Free> m_heap; // Replaces m_inline once the text has outgrown it.
    T* m_text = m_inline;
    int m_length = 0;
    int m_capacity = InlineSize;
};

extern template class CSafeStringBuilderBase<ZnChar>;
extern template class CSafeStringBuilderBase<char>;

class CSafeStringBuilder : public CSafeStringBuilderBase<ZnChar>
{
public:
    void AppendQCString(const QCString& text) { AppendQString(text); }
    void AppendQString(const QString& text) { AppendView(text); }
    void AppendView(QStringView text);
    // These take the narrow text as Latin-1.
    void AppendA(const char* text) { AppendAnsi(text, -1); }
    void AppendAnsi(const char* text, int count);
    void AppendCharRepeated(char character, int count)
    {
        CSafeStringBuilderBase::AppendRepeated(static_cast<unsigned char>(character), count);
    }
    void AppendRepeated(const ZnChar* text, int length, int count);

    QCString GetQCString() const { return QCString(GetText(), GetLength()); }
};

using CSafeStringBuilderHeap = CSafeStringBuilder;

class CSafeStringBuilderA : public CSafeStringBuilderBase<char>
{
public:
    void AppendA(const char* text) { Append(text); }
    // These convert to Latin-1 and write '?' for characters that Latin-1 lacks.
    void AppendWide(const ZnChar* text, int count);
    void AppendWideChar(ZnChar character);

    // Returns the bytes read as Latin-1.
    QCString GetWideText() const { return QString::fromLatin1(GetText(), GetLength()); }
};
