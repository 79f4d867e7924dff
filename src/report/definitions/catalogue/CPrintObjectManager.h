#pragma once

class CPrintDocDefinition;

// The say that the owner of a document has in its catalogue: which entries the wizard offers,
// and with which options ticked. This one offers all as they are.
class CPrintObjectManager
{
public:
    virtual ~CPrintObjectManager() = default;

    virtual bool Accepts(const CPrintDocDefinition&) const { return true; }
    // Before the wizard shows the entry's optional conditions.
    virtual void Register(CPrintDocDefinition&) {}
};
