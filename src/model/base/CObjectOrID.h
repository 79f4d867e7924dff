#pragma once

#include "model/base/EntityItems.h"

#include <QPointer>

namespace Zadeve {

class CKwotelClass;
struct CWeekTime;
struct CWeekTimeDay;
struct CCourseTable;

// How a reference holds the entity it found. QObjects that end are forgotten by
// themselves; plain records live as long as whoever refers to them.
template<class T> struct CHeldObject
{
    using Pointer = QPointer<T>;
};
template<> struct CHeldObject<CKwotelClass>
{
    using Pointer = CKwotelClass*;
};
template<> struct CHeldObject<CWeekTime>
{
    using Pointer = CWeekTime*;
};
template<> struct CHeldObject<CWeekTimeDay>
{
    using Pointer = CWeekTimeDay*;
};
template<> struct CHeldObject<CCourseTable>
{
    using Pointer = CCourseTable*;
};

// A reference to an entity by its id, looked up in the in-memory store at the first
// Get. It never owns the entity. An id that the store doesn't know stays readable, so
// that a row is written back as it was read; the lookup isn't repeated for it, but for
// courses and course hours, which can become loadable later.
// Only Get and the operations that take a pointer need the entity's own header.
template<class T> class CObjectOrID
{
public:
    CObjectOrID() = default;
    explicit CObjectOrID(CIDtp id) : m_id(id) {}
    CObjectOrID(T* object) { SetObject(object); }

    // Null for no id and for an unknown one. GUI thread, or the loading thread before
    // anybody else sees the store.
    T* Get() const
    {
        if (!m_object && m_id != NoID && !m_missing)
            Resolve();
        return m_object;
    }
    CIDtp GetID() const { return m_id; }
    bool IsNone() const { return m_id == NoID; }

    void SetID(CIDtp id)
    {
        if (id != m_id)
            *this = CObjectOrID(id);
    }
    void SetObject(T* object)
    {
        m_object = object;
        m_id = object ? object->id : NoID;
        m_missing = false;
    }
    void Reset() { *this = {}; }

    friend bool operator==(const CObjectOrID& a, const CObjectOrID& b) { return a.m_id == b.m_id; }
    friend bool operator!=(const CObjectOrID& a, const CObjectOrID& b) { return a.m_id != b.m_id; }

private:
    struct Lookup
    {
        T* object;
        bool isFinal;
    };

    // Each entity's own, in CObjectOrIDLookups.cpp.
    static Lookup Find(CIDtp id);

    void Resolve() const
    {
        const Lookup found = Find(m_id);
        m_object = found.object;
        m_missing = !found.object && found.isFinal;
    }

    mutable typename CHeldObject<T>::Pointer m_object{};
    CIDtp m_id = NoID;
    mutable bool m_missing = false;
};

} // namespace Zadeve
