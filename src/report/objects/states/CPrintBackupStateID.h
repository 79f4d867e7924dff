#pragma once

#include "base/core/CReferenceObject.h"

// The key under which states keep backup copies of themselves. The states share ownership of it, so it must be made
// with new and held in a CReferencePtr.
class CPrintBackupStateID : public CReferenceObject
{
public:
    // Each new id gets a number of its own, starting at 1.
    CPrintBackupStateID();

    // Ids are equal when they have the same kind and the same number.
    virtual bool Equals(const CPrintBackupStateID& other) const
    {
        return GetKind() == other.GetKind() && m_number == other.m_number;
    }
    // Each subclass returns a number of its own, which it gets from NextBackupClassNumber.
    virtual int GetKind() const { return 0; }
    unsigned GetNumber() const { return m_number; }

protected:
    // Makes an id that shares its number with another id, to which the subclass adds a distinction.
    explicit CPrintBackupStateID(unsigned number) : m_number(number) {}

private:
    unsigned m_number;
};

// Returns a new number with each call, starting at 1. It may be called on any thread.
int NextBackupClassNumber();
