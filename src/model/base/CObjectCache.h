#pragma once

#include "model/base/Ownership.h"

#include <QHash>

#include <vector>

namespace Zadeve {

// Objects that one owner keeps by a key. Whatever came in stays alive until Clear, also
// an object whose key a later one took: lists, hours and screens may still hold it.
// One thread at a time.
template<class T, class Key = int> class CObjectCache
{
public:
    T* Find(const Key& key) const { return m_byKey.value(key); }

    // The object takes the key over.
    T* Add(const Key& key, std::unique_ptr<T> object)
    {
        T* const held = object.get();
        if constexpr (std::is_base_of_v<QObject, T>)
            KeepForProgram(held);
        m_objects.emplace_back(object.release());
        m_byKey.insert(key, held);
        return held;
    }

    // The object that already has the key wins, and the new one ends at once.
    T* Merge(const Key& key, std::unique_ptr<T> object)
    {
        T* const held = Find(key);
        return held ? held : Add(key, std::move(object));
    }

    // Everything that came in, in its order; replaced objects too.
    int GetSize() const { return static_cast<int>(m_objects.size()); }
    T* At(int index) const { return m_objects[static_cast<std::size_t>(index)].get(); }
    bool IsEmpty() const { return m_objects.empty(); }
    // Only those that a key finds.
    const QHash<Key, T*>& GetByKey() const { return m_byKey; }

    void Clear()
    {
        m_byKey.clear();
        m_objects.clear();
    }

private:
    QHash<Key, T*> m_byKey;
    std::vector<CEntityPtr<T>> m_objects;
};

} // namespace Zadeve
