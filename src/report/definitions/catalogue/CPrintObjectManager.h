#pragma once

class CPrintDocDefinition;

// Lets the owner of a document decide which entries of the catalogue the wizard offers, and with which options ticked.
// The base class offers all entries unchanged.
class CPrintObjectManager
{
public:
    virtual ~CPrintObjectManager() = default;

    virtual bool Accepts(const CPrintDocDefinition&) const { return true; }
    // Called before the wizard shows the entry's optional conditions.
    virtual void Register(CPrintDocDefinition&) {}
};
