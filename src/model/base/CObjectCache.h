#pragma once

#include "model/base/Ownership.h"

#include <QHash>

#include <vector>

namespace Zadeve {

// Owns objects and finds them by a key. Every object that was added lives until Clear, even after a later object took
// over its key, because lists, hours and screens may still point to it. Only one thread may use it at a time.
template<class T, class Key = int> class CObjectCache
{
public:
    T* Find(const Key& key) const { return m_byKey.value(key); }

    // Adds the object. From now on the key finds this object, even when another had the key before.
    T* Add(const Key& key, std::unique_ptr<T> object)
    {
        T* const held = object.get();
        if constexpr (std::is_base_of_v<QObject, T>)
            KeepForProgram(held);
        m_objects.emplace_back(object.release());
        m_byKey.insert(key, held);
        return held;
    }

    // Like Add, but when the key is taken the existing object is returned and the new object is deleted at once.
    T* Merge(const Key& key, std::unique_ptr<T> object)
    {
        T* const held = Find(key);
        return held ? held : Add(key, std::move(object));
    }

    // GetSize and At cover all objects in the order they were added, replaced objects included.
    int GetSize() const { return static_cast<int>(m_objects.size()); }
    T* At(int index) const { return m_objects[static_cast<std::size_t>(index)].get(); }
    bool IsEmpty() const { return m_objects.empty(); }
    // Replaced objects are not in this hash.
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
