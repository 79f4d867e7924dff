#include "base/strings/CSafeStringBuilder.h"

#include "base/strings/SafeString.h"

#include <charconv>
#include <limits>

// Uses realloc, which can remap the pages of a long text instead of copying them.
template<class T> void CSafeStringBuilderBase<T>::Grow(int count)
{
    const std::size_t capacity = 2 * (static_cast<std::size_t>(m_length) + static_cast<std::size_t>(count));
    if (capacity > std::numeric_limits<int>::max())
        qBadAlloc();
    T* const memory = static_cast<T*>(std::realloc(m_heap.get(), capacity * sizeof(T)));
    Q_CHECK_PTR(memory);
    if (!m_heap)
        std::copy_n(m_inline, m_length, memory);
    static_cast<void>(m_heap.release());
    m_heap.reset(memory);
    m_text = memory;
    m_capacity = static_cast<int>(capacity);
}

template<class T> void CSafeStringBuilderBase<T>::Append(const T* text, int count)
{
    count = count < 0 ? TextLength(text) : BoundedTextLength(text, count);
    if (count > 0)
        std::copy_n(text, count, Extend(count));
}

template<class T> void CSafeStringBuilderBase<T>::AppendRepeated(T character, int count)
{
    if (count > 0)
        std::fill_n(Extend(count), count, character);
}

template<class T> void CSafeStringBuilderBase<T>::AppendInt(int value)
{
    char digits[16];
    const char* end = std::to_chars(digits, std::end(digits), value).ptr;
    std::copy(digits, const_cast<char*>(end), Extend(static_cast<int>(end - digits)));
}

template<class T> void CSafeStringBuilderBase<T>::AppendUInt64(std::uint64_t value, int radix)
{
    char digits[64];
    const char* end = std::to_chars(digits, std::end(digits), value, radix).ptr;
    std::copy(digits, const_cast<char*>(end), Extend(static_cast<int>(end - digits)));
}

template class CSafeStringBuilderBase<ZnChar>;
template class CSafeStringBuilderBase<char>;

void CSafeStringBuilder::AppendView(QStringView text)
{
    const int length = static_cast<int>(text.size());
    if (length > 0)
        std::copy_n(text.utf16(), length, Extend(length));
}

void CSafeStringBuilder::AppendAnsi(const char* text, int count)
{
    count = count < 0 ? TextLength(text) : BoundedStringLengthA(text, count);
    const auto* bytes = reinterpret_cast<const unsigned char*>(text);
    if (count > 0)
        std::copy_n(bytes, count, Extend(count));
}

void CSafeStringBuilder::AppendRepeated(const ZnChar* text, int length, int count)
{
    for (; count > 0; --count)
        Append(text, length);
}

void CSafeStringBuilderA::AppendWide(const ZnChar* text, int count)
{
    const QByteArray narrow = ToQString(text, BoundedStringLength(text, count)).toLatin1();
    Append(narrow.constData(), narrow.size());
}

void CSafeStringBuilderA::AppendWideChar(ZnChar character)
{
    AppendChar(character > 0xFF ? '?' : static_cast<char>(character));
}
