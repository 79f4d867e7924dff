#pragma once

#include "base/strings/SafeString.h"

#include <QStringView>

namespace SafeString {

// A view of the last part of a path.
template<class T> class CSafeFilenameImpl : public CSafeStringBasePtr<T>
{
public:
    using CSafeStringBasePtr<T>::CSafeStringBasePtr;
};

// A path that is built in place. It grows as needed; the first size serves most.
template<class T> class CSafePathnameImpl : public CSafeStringAllocBase<T, true>
{
public:
    static constexpr int MinSize = 260;

    CSafePathnameImpl() : CSafeStringAllocBase<T, true>(MinSize) {}
    explicit CSafePathnameImpl(const T* text)
        : CSafeStringAllocBase<T, true>(std::max(MinSize, TextLength(text) + 1))
    {
        this->Assign(text);
    }

    // What follows the last separator; all of it when there is none. Ends with the next
    // change of the path.
    CSafeFilenameImpl<T> GetFilename(bool slashToo = true)
    {
        T* const begin = this->GetBuffer();
        T* name = begin + this->GetLength();
        while (name > begin && name[-1] != T('\\') && !(slashToo && name[-1] == T('/')))
            --name;
        return {name, begin + this->GetMaxSize()};
    }
};

} // namespace SafeString

// A name that is looked up in a list, and whether it was found.
class CSafeStringPtrCompare : public CSafeStringPtr
{
public:
    using CSafeStringPtr::CSafeStringPtr;

    // Whether the first count characters are those of text, whatever their case.
    bool Compare(const ZnChar* text, int count)
    {
        const auto start = [count](const ZnChar* from) { return QStringView(from, BoundedStringLength(from, count)); };
        matched = start(GetString()).compare(start(text), Qt::CaseInsensitive) == 0;
        return matched;
    }

    bool matched = false;
};

// From the first such character at or behind index; begin is null when there is none.
inline CSafeStringPtr FindChar(const CSafeStringPtr& view, ZnChar character, int index)
{
    for (ZnChar* at = view.Begin() + index; at < view.End() && *at; ++at) {
        if (*at == character)
            return {at, view.End()};
    }
    return {nullptr, view.End()};
}
