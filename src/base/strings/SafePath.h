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

// A path that is built in place. It starts with room for MinSize characters and grows when needed.
template<class T> class CSafePathnameImpl : public CSafeStringAllocBase<T, true>
{
public:
    static constexpr int MinSize = 260;

    CSafePathnameImpl() : CSafeStringAllocBase<T, true>(MinSize) {}
    explicit CSafePathnameImpl(const T* text) : CSafeStringAllocBase<T, true>(std::max(MinSize, TextLength(text) + 1))
    {
        this->Assign(text);
    }

    // Returns a view of what follows the last separator, or of the whole path when there is none. The view is valid
    // until the path changes.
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

// A view of a name that is compared with one candidate after another. It remembers the last result in matched.
class CSafeStringPtrCompare : public CSafeStringPtr
{
public:
    using CSafeStringPtr::CSafeStringPtr;

    // True when the first count characters equal those of text, ignoring case.
    bool Compare(const ZnChar* text, int count)
    {
        const auto start = [count](const ZnChar* from) { return QStringView(from, BoundedStringLength(from, count)); };
        matched = start(GetString()).compare(start(text), Qt::CaseInsensitive) == 0;
        return matched;
    }

    bool matched = false;
};

// Returns a view that starts at the first occurrence of character from index on. The view's begin is null when there is
// no occurrence.
inline CSafeStringPtr FindChar(const CSafeStringPtr& view, ZnChar character, int index)
{
    for (ZnChar* at = view.Begin() + index; at < view.End() && *at; ++at) {
        if (*at == character)
            return {at, view.End()};
    }
    return {nullptr, view.End()};
}
