#pragma once

#include "base/core/CReferenceObject.h"

// The key under which states keep copies of themselves. They hold on to it: make it with new
// and keep it in a CReferencePtr.
class CPrintBackupStateID : public CReferenceObject
{
public:
    // With a number that no other has; the first is 1.
    CPrintBackupStateID();

    // The same kind and the same number.
    virtual bool Equals(const CPrintBackupStateID& other) const { return GetKind() == other.GetKind() && m_number == other.m_number; }
    // A subclass answers a NextBackupClassNumber of its own.
    virtual int GetKind() const { return 0; }
    unsigned GetNumber() const { return m_number; }

protected:
    // For an id that qualifies another one.
    explicit CPrintBackupStateID(unsigned number) : m_number(number) {}

private:
    unsigned m_number;
};

// 1, 2, ...; any thread.
int NextBackupClassNumber();
