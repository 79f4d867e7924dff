#pragma once

#include "model/absence/CAbsentType.h"
#include "model/base/CObjectCache.h"

namespace Zadeve {

// The school's kinds of attendance, in the order they were read. Owned by the program, which hands it out through the
// in-memory store. Used on the GUI thread.
class CAbsentTypes
{
public:
    void Add(std::unique_ptr<CAbsentType> type);
    void Clear();

    CAbsentType* Find(int id) const { return m_types.Find(id); }
    int GetCount() const { return m_types.GetSize(); }
    CAbsentType* At(int index) const { return m_types.At(index); }
    // The type that a student gets when nothing was registered: the first that means present. Null when the school has
    // none.
    CAbsentType* GetDefault() const { return m_default; }

private:
    CObjectCache<CAbsentType> m_types;
    CAbsentType* m_default = nullptr;
};

} // namespace Zadeve
