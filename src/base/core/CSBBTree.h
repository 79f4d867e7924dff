#pragma once

#include <functional>
#include <set>

// A sorted set that gives its elements' addresses, which hold until Clear. Null stands
// for no element. Callers may change an element, but not what Less looks at.
template<class T, class Less = std::less<T>> class CSBBTree
{
public:
    explicit CSBBTree(Less less = Less()) : m_items(std::move(less)) {}

    // An equal element stays, or takes the value with replace. Returns the one that holds.
    T* Insert(const T& value, bool replace = false)
    {
        const auto [at, isNew] = m_items.insert(value);
        T* const item = Address(at);
        if (!isNew && replace)
            *item = value;
        return item;
    }

    T* Find(const T& value) const { return Address(m_items.find(value)); }
    // The equal element, else a neighbour of the place where value would go: the next one,
    // or the last one when none follows.
    T* FindNearest(const T& value) const
    {
        const auto at = m_items.lower_bound(value);
        return at == m_items.end() ? GetLast() : Address(at);
    }

    T* GetFirst() const { return Address(m_items.begin()); }
    T* GetLast() const { return m_items.empty() ? nullptr : Address(std::prev(m_items.end())); }
    // The one that follows item.
    T* Next(const T* item) const { return Address(m_items.upper_bound(*item)); }
    // Walks from the first one.
    T* GetAt(int index) const
    {
        return index >= 0 && index < GetCount() ? Address(std::next(m_items.begin(), index)) : nullptr;
    }

    int GetCount() const { return static_cast<int>(m_items.size()); }
    void Clear() { m_items.clear(); }

    auto begin() const { return m_items.begin(); }
    auto end() const { return m_items.end(); }

private:
    using Items = std::set<T, Less>;

    T* Address(typename Items::const_iterator at) const
    {
        return at == m_items.end() ? nullptr : const_cast<T*>(&*at);
    }

    Items m_items;
};
