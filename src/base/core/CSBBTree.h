#pragma once

#include <functional>
#include <set>

// A sorted set that hands out pointers to its elements; a null pointer means that there is no such element. The
// pointers stay valid until Clear. Callers may change an element, but not the parts that Less compares.
template<class T, class Less = std::less<T>> class CSBBTree
{
public:
    explicit CSBBTree(Less less = Less()) : m_items(std::move(less)) {}

    // Returns the element in the set. An equal element that is there already is overwritten only when replace is true.
    T* Insert(const T& value, bool replace = false)
    {
        const auto [at, isNew] = m_items.insert(value);
        T* const item = Address(at);
        if (!isNew && replace)
            *item = value;
        return item;
    }

    T* Find(const T& value) const { return Address(m_items.find(value)); }
    // Returns the first element that isn't less than value, or the last element when all of them are less.
    T* FindNearest(const T& value) const
    {
        const auto at = m_items.lower_bound(value);
        return at == m_items.end() ? GetLast() : Address(at);
    }

    T* GetFirst() const { return Address(m_items.begin()); }
    T* GetLast() const { return m_items.empty() ? nullptr : Address(std::prev(m_items.end())); }
    // Returns the element after item; null after the last one.
    T* Next(const T* item) const { return Address(m_items.upper_bound(*item)); }
    // Takes linear time.
    T* GetAt(int index) const
    {
        return index >= 0 && index < GetCount() ? Address(std::next(m_items.begin(), index)) : nullptr;
    }

    int GetCount() const { return static_cast<int>(m_items.size()); }
    void Remove(const T& value) { m_items.erase(value); }
    void Clear() { m_items.clear(); }

    auto begin() const { return m_items.begin(); }
    auto end() const { return m_items.end(); }

private:
    using Items = std::set<T, Less>;

    T* Address(typename Items::const_iterator at) const { return at == m_items.end() ? nullptr : const_cast<T*>(&*at); }

    Items m_items;
};
