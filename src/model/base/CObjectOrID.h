#pragma once

#include "model/base/EntityItems.h"

#include <QPointer>

namespace Zadeve {

class CKwotelClass;
struct CWeekTime;
struct CWeekTimeDay;
struct CCourseTable;

// The pointer type in which a reference keeps the entity that it found. A QPointer becomes null when its object is
// deleted; plain records get a raw pointer and must outlive the reference.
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

// A reference to an entity by its id, which the first Get looks up in the in-memory store. It never owns the entity. An
// id that the store doesn't know is kept, so that a row is written back as it was read. A failed lookup is not
// repeated, except for courses and course hours, which can become loadable later.
//
// Only Get and the operations that take a pointer need the entity's own header.
template<class T> class CObjectOrID
{
public:
    CObjectOrID() = default;
    explicit CObjectOrID(CIDtp id) : m_id(id) {}
    CObjectOrID(T* object) { SetObject(object); }

    // Null when there is no id or the id is unknown. Call it on the GUI thread, or on a loading thread while the user
    // data are not ready.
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

    // Specialised for each kind of entity in model/memory/CObjectOrIDLookups.cpp.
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
