#pragma once

#include "base/core/CReferenceObject.h"

#include <type_traits>
#include <vector>

// A copy-on-write array that several owners share through a CReferencePtr. An owner that wants to change the array
// calls Detach on its pointer first.
template<class T> class CClassArraySharedData : public CReferenceObject
{
public:
    using Pointer = CReferencePtr<CClassArraySharedData>;

    int GetCount() const { return static_cast<int>(m_items.size()); }
    // Added elements are value-initialised.
    void SetCount(int count) { m_items.resize(static_cast<std::size_t>(count)); }
    int Append(T item)
    {
        m_items.push_back(std::move(item));
        return GetCount() - 1;
    }

    T& operator[](int index) { return m_items[static_cast<std::size_t>(index)]; }
    const T& operator[](int index) const { return m_items[static_cast<std::size_t>(index)]; }
    auto begin() { return m_items.begin(); }
    auto end() { return m_items.end(); }
    auto begin() const { return m_items.begin(); }
    auto end() const { return m_items.end(); }

    // Makes sure that the pointer holds an array that nobody else shares, and returns that array. Elements that can't
    // be copied are moved instead, which leaves the other owners with empty elements.
    static CClassArraySharedData& Detach(Pointer& array)
    {
        if (array && array->GetReferenceWord() == 1)
            return *array;
        Pointer own(new CClassArraySharedData);
        if (array) {
            if constexpr (std::is_copy_constructible_v<T>) {
                own->m_items = array->m_items;
            } else {
                for (T& item : array->m_items)
                    own->m_items.push_back(std::move(item));
            }
        }
        array = std::move(own);
        return *array;
    }

private:
    std::vector<T> m_items;
};
