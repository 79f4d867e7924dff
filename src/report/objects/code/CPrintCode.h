#pragma once

#include "report/objects/collections/CPrintCollection.h"

// The kind Code: runs its statements and those of its children once, when layout reaches it. Nothing inside it is
// printed.
class CPrintCode : public CPrintCollection
{
public:
    using CPrintCollection::CPrintCollection;

    PrintObjectType GetObjectType() const override { return PrintObjectType::Code; }
    bool IsObjectType(PrintObjectType type) const override
    {
        return type == PrintObjectType::Code || CPrintCollection::IsObjectType(type);
    }
    bool IsNonPrinting() const override { return true; }
    bool Format(CPrintFormatRequest& request) override { return PrepareLayout(request); }
    bool PrepareLayout(CPrintFormatRequest& request) override;

protected:
    virtual void Run(CPrintFormatRequest& request, CPrintObjectState& state);
};

// The kind If: when its condition holds it runs its children except the Else objects, and otherwise only those.
class CPrintIf : public CPrintCode
{
public:
    using CPrintCode::CPrintCode;

    PrintObjectType GetObjectType() const override { return PrintObjectType::If; }
    bool IsObjectType(PrintObjectType type) const override
    {
        return type == PrintObjectType::If || CPrintCode::IsObjectType(type);
    }

protected:
    void Run(CPrintFormatRequest& request, CPrintObjectState& state) override;
};

class CPrintElse : public CPrintIf
{
public:
    using CPrintIf::CPrintIf;

    PrintObjectType GetObjectType() const override { return PrintObjectType::Else; }
};
