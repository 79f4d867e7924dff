#pragma once

#include "platform/text/ZnChar.h"

// Describes one class in the run-time class tree. Classes are told apart by the address of their record; the name only
// serves diagnostics.
struct CObjectClass
{
    const ZnChar* name;
    const CObjectClass* base;

    // True when record is start or one of its bases. start may be null.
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

// Gives a class derived from CCheckClassDerivates its record. Use it in the public part of the class.
#define ZN_OBJECT_CLASS(Name, Base)                                                                                    \
    static constexpr CObjectClass Class{u"" #Name, &Base::Class};                                                      \
    const CObjectClass* GetObjectClass() const override                                                                \
    {                                                                                                                  \
        return &Class;                                                                                                 \
    }

// An empty base class that tags workers, their notifications and the classes of the report engine.
class CCheckClassDerivatesDebug
{
};
