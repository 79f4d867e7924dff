#pragma once

#include "platform/text/ZnChar.h"

// The record of one class in the run-time class tree. A record is its address:
// names serve diagnostics only.
struct CObjectClass
{
    const ZnChar* name;
    const CObjectClass* base;

    // Walks the base links from start, which may be null.
    static bool IsDerivedFrom(const CObjectClass* start, const CObjectClass* record)
    {
        for (; start; start = start->base) {
            if (start == record)
                return true;
        }
        return false;
    }
};

// Root of the classes that can be asked what they are before a downcast.
class CCheckClassDerivates
{
public:
    static constexpr CObjectClass Class{u"CCheckClassDerivates", nullptr};

    virtual ~CCheckClassDerivates() = default;

    virtual bool IsKindOf(const CObjectClass* record) const
    {
        return CObjectClass::IsDerivedFrom(GetObjectClass(), record);
    }
    virtual const CObjectClass* GetObjectClass() const { return &Class; }
};

// Put into the public part of a class below CCheckClassDerivates.
#define ZN_OBJECT_CLASS(Name, Base) \
    static constexpr CObjectClass Class{u"" #Name, &Base::Class}; \
    const CObjectClass* GetObjectClass() const override { return &Class; }

// Marks worker threads, their notifications and the classes of the report engine.
class CCheckClassDerivatesDebug
{
};
