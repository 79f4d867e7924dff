#pragma once

#include "platform/text/ZnChar.h"

#include <algorithm>
#include <cstdio>
#include <memory>

// Strings that are built in a buffer of limited size. Sizes count characters and include the terminator. What doesn't
// fit is clipped silently and the text stays terminated, so use a growable string or a builder where every character
// matters. None of these classes is thread-safe.

// Returns the number of characters before the first NUL, but at most max. Nothing from index max on is read.
template<class T> int BoundedTextLength(const T* text, int max)
{
    return text && max > 0 ? static_cast<int>(std::find(text, text + max, T(0)) - text) : 0;
}
inline int BoundedStringLength(const ZnChar* text, int max)
{
    return BoundedTextLength(text, max);
}
inline int BoundedStringLengthA(const char* text, int max)
{
    return BoundedTextLength(text, max);
}

// Copies at most maxCount characters and returns how many. With terminate the last
// place of dst is kept for the NUL; without it the field is filled to its width.
template<class T> int CopyBounded(T* dst, int dstSize, const T* src, int maxCount, bool terminate)
{
    const int room = std::max(terminate ? dstSize - 1 : dstSize, 0);
    const int count = BoundedTextLength(src, std::min(maxCount, room));
    std::copy_n(src, count, dst);
    if (terminate && dstSize > 0)
        dst[count] = 0;
    return count;
}
inline int CopyWideBounded(ZnChar* dst, int dstSize, const ZnChar* src, int maxCount, bool terminate)
{
    return CopyBounded(dst, dstSize, src, maxCount, terminate);
}
inline int CopyAnsiBounded(char* dst, int dstSize, const char* src, int maxCount, bool terminate)
{
    return CopyBounded(dst, dstSize, src, maxCount, terminate);
}
// These work like CopyBounded and convert between Latin-1 and wide text. Characters beyond Latin-1 become '?'.
int CopyAnsiToWideBounded(ZnChar* dst, int dstSize, const char* src, int maxCount, bool terminate);
int CopyWideToAnsiBounded(char* dst, int dstSize, const ZnChar* src, int maxCount, bool terminate);

template<class T> class CSafeStringCteRoot
{
public:
    virtual ~CSafeStringCteRoot() = default;
    virtual const T* GetString() const = 0;
    virtual int GetLength() const = 0;
};

template<class T> class CSafeStringRoot : public CSafeStringCteRoot<T>
{
public:
    virtual T* GetBuffer() = 0;
    virtual int GetMaxSize() const = 0;
    // Asks for room for needed characters from *begin on. A string that can grow does so and updates both pointers;
    // other strings ignore the request.
    virtual void EnsureSize(T** begin, T** end, int needed)
    {
        Q_UNUSED(begin)
        Q_UNUSED(end)
        Q_UNUSED(needed)
    }

    void FormatDecimal(int value)
    {
        char digits[16];
        const int length = std::snprintf(digits, sizeof digits, "%d", value);
        const int count = std::min(length, GetMaxSize() - 1);
        if (count < 0)
            return;
        std::copy_n(digits, count, GetBuffer());
        GetBuffer()[count] = 0;
    }

    // Writes min(count, capacity) copies of character and no terminator.
    void Fill(T character, int count) { std::fill_n(GetBuffer(), std::clamp(count, 0, GetMaxSize()), character); }
};

// A view into somebody else's buffer, which must outlive the view. When an owner is given, the view asks that string to
// grow before it writes.
template<class T> class CSafeStringBasePtr : public CSafeStringRoot<T>
{
public:
    CSafeStringBasePtr() = default;
    CSafeStringBasePtr(T* begin, T* end, CSafeStringRoot<T>* owner = nullptr)
        : m_begin(begin), m_end(end), m_owner(owner)
    {
    }
    explicit CSafeStringBasePtr(CSafeStringRoot<T>& string)
        : CSafeStringBasePtr(string.GetBuffer(), string.GetBuffer() + string.GetMaxSize(), &string)
    {
    }
    CSafeStringBasePtr(T* array, int count) : CSafeStringBasePtr(array, array + count) {}

    const T* GetString() const override { return m_begin; }
    T* GetBuffer() override { return m_begin; }
    int GetLength() const override { return BoundedTextLength(m_begin, GetMaxSize()); }
    int GetMaxSize() const override { return static_cast<int>(m_end - m_begin); }

    // Appends to the text in the view without moving the view's begin.
    void AppendString(const T* text, int count = -1)
    {
        const int length = GetLength();
        count = BoundedTextLength(text, count < 0 ? TextLength(text) : count);
        Ask(length + count + 1);
        Write(m_begin + length, text, count);
    }

    // Writes at the view's begin and moves the begin behind the written text, so that the view acts as a write cursor.
    void AppendAdvance(const T* text, int count = -1)
    {
        count = BoundedTextLength(text, count < 0 ? TextLength(text) : count);
        if (count == 0)
            return;
        Ask(count + 1);
        m_begin += Write(m_begin, text, count);
    }
    void AppendAdvance(const CSafeStringCteRoot<T>& other) { AppendAdvance(other.GetString(), other.GetLength()); }

    // Puts text in front; does nothing when the result doesn't fit.
    void InsertString(const T* text, int count = -1)
    {
        const int length = GetLength();
        const int added = BoundedTextLength(text, count < 0 ? TextLength(text) : count);
        Ask(length + added + 1);
        if (added == 0 || GetMaxSize() <= length + added)
            return;
        std::copy_backward(m_begin, m_begin + length + 1, m_begin + length + added + 1);
        std::copy_n(text, added, m_begin);
    }

    virtual void AppendChar(T character)
    {
        if (character)
            AppendString(&character, 1);
    }
    virtual void InsertChar(T character)
    {
        if (character)
            InsertString(&character, 1);
    }

    void Assign(const T* text, int count = -1)
    {
        count = count < 0 ? TextLength(text) : count;
        Ask(count + 1);
        Write(m_begin, text, count);
    }
    void AssignFrom(const CSafeStringCteRoot<T>& other) { Assign(other.GetString(), other.GetLength()); }

    CSafeStringBasePtr SubView(int offset) const { return {m_begin + offset, m_end}; }
    void Advance(int count)
    {
        if (count <= GetMaxSize())
            m_begin += count;
    }

    T* Begin() const { return m_begin; }
    T* End() const { return m_end; }

private:
    void Ask(int needed)
    {
        if (m_owner)
            m_owner->EnsureSize(&m_begin, &m_end, needed);
    }
    int Write(T* at, const T* text, int count)
    {
        return CopyBounded(at, static_cast<int>(m_end - at), text, count, true);
    }

    T* m_begin = nullptr;
    T* m_end = nullptr;
    CSafeStringRoot<T>* m_owner = nullptr;
};

using CSafeStringPtr = CSafeStringBasePtr<ZnChar>;
using CSafeStringWCharPtr = CSafeStringBasePtr<ZnChar>;
using CSafeStringCharPtr = CSafeStringBasePtr<char>;
using CSafeCharPtr = CSafeStringBasePtr<char>;

// A text in an array of N characters inside the object.
template<class T, int N> class CSafeStringBase : public CSafeStringRoot<T>
{
public:
    CSafeStringBase() = default;
    // A text that doesn't fit leaves the string empty instead of being clipped.
    explicit CSafeStringBase(const T* text)
    {
        if (TextLength(text) < N)
            Assign(text);
    }

    const T* GetString() const override { return m_buffer; }
    T* GetBuffer() override { return m_buffer; }
    int GetLength() const override { return BoundedTextLength(m_buffer, N); }
    int GetMaxSize() const override { return N; }

    int Assign(const T* text, int count = -1)
    {
        CopyBounded(m_buffer, N, text, count < 0 ? TextLength(text) : count, true);
        return 0;
    }
    void Append(const T* text, int count = -1)
    {
        const int length = GetLength();
        CopyBounded(m_buffer + length, N - length, text, count < 0 ? TextLength(text) : count, true);
    }

    // Returns a view from the last occurrence of character to the end of the buffer. The view's begin is null when
    // there is no occurrence.
    CSafeStringBasePtr<T> ReverseFind(T character)
    {
        for (int i = GetLength() - 1; i >= 0; --i) {
            if (m_buffer[i] == character)
                return {m_buffer + i, m_buffer + N};
        }
        return {};
    }

    // Formats with the C library's printf. Returns the length, or -1 when the result doesn't fit.
    template<class... Values> int Format(const char* format, Values... values)
    {
        char text[N];
        const int count = std::snprintf(text, N, format, values...);
        if (count < 0 || count >= N)
            return -1;
        std::copy_n(text, count + 1, m_buffer);
        return count;
    }

private:
    T m_buffer[N] = {};
};

template<int N> using CSafeString = CSafeStringBase<ZnChar, N>;
template<int N> using CSafeStringChar = CSafeStringBase<char, N>;

// A text in a buffer on the heap; with Growable, appends and views make room.
template<class T, bool Growable> class CSafeStringAllocBase : public CSafeStringRoot<T>
{
public:
    CSafeStringAllocBase() = default;
    explicit CSafeStringAllocBase(int size) { SetSize(size); }

    const T* GetString() const override { return m_buffer.get(); }
    T* GetBuffer() override { return m_buffer.get(); }
    int GetLength() const override { return BoundedTextLength(m_buffer.get(), m_capacity); }
    int GetMaxSize() const override { return m_capacity; }
    void EnsureSize(T** begin, T** end, int needed) override
    {
        if (!Growable || needed < *end - *begin)
            return;
        const auto offset = *begin - m_buffer.get();
        Reserve(static_cast<int>(offset) + needed);
        *begin = m_buffer.get() + offset;
        *end = m_buffer.get() + m_capacity;
    }

    // Allocates a buffer of size characters and discards the text.
    void SetSize(int size)
    {
        m_buffer.reset(size > 0 ? new T[static_cast<std::size_t>(size)]() : nullptr);
        m_capacity = std::max(size, 0);
    }

    // Makes the capacity at least size characters and keeps the text.
    void Reserve(int size)
    {
        if (size <= m_capacity)
            return;
        const int capacity = std::max(size + 1, std::min(2 * m_capacity, m_capacity + (1 << 20)));
        std::unique_ptr<T[]> buffer(new T[static_cast<std::size_t>(capacity)]());
        std::copy_n(m_buffer.get(), GetLength(), buffer.get());
        m_buffer = std::move(buffer);
        m_capacity = capacity;
    }

    void AppendChars(const T* text, int count = -1)
    {
        const int length = GetLength();
        count = BoundedTextLength(text, count < 0 ? TextLength(text) : count);
        if (count == 0)
            return;
        if (Growable)
            Reserve(length + count + 1);
        CopyBounded(m_buffer.get() + length, m_capacity - length, text, count, true);
    }

    int Assign(const T* text, int count = -1)
    {
        count = count < 0 ? TextLength(text) : count;
        if (Growable)
            Reserve(count + 1);
        CopyBounded(m_buffer.get(), m_capacity, text, count, true);
        return 0;
    }

private:
    std::unique_ptr<T[]> m_buffer;
    int m_capacity = 0;
};

using CSafeStringAlloc = CSafeStringAllocBase<ZnChar, false>;
using CSafeStringAutoAlloc = CSafeStringAllocBase<ZnChar, true>;
