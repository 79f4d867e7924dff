#pragma once

#include "report/definitions/items/CItem.h"

// An item with children. Of itself it is the kind Collection, which only groups them.
class CPrintDocumentFile::CCollection : public CItem
{
public:
    // The text of a join property that asks for none.
    static constexpr const char* NoJoin = "$$$NOJOIN";

    CCollection();
    explicit CCollection(int type) : CItem(type) {}
    // Takes the children and the inner margin as well.
    CCollection& operator=(const CCollection& other);

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
    // Creates, appends, configures, instantiates the children, then CreateTextFields.
    bool Instantiate(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;
    // The object has its children and its fields.
    virtual void CreateTextFields(CPrintObject&, CInstantiateContext&) {}
    CCollection* AsCollection() override { return this; }

    // Not owned.
    CItems children;
    CPropertyText condition;
    CPropertyText join{NoJoin};
    CPropertyText rowJoin{NoJoin};
    CPropertyText columnJoin{NoJoin};
    CDimensionalTextRect innerMargins;
    int innerMarginLine = -1;

protected:
    // What Instantiate does; null for a kind without an object.
    CPrintObject* InstantiateObject(CInstantiateContext& context);
    // The object becomes their owner, and their parent when it is a collection.
    void InstantiateChildren(CPrintObject& object, CInstantiateContext& context);

private:
    void ParseJoins(const CPropertyText& joins, int defaultKind, CPrintCollection& collection, CPrintDocumentFile& document) const;
};

// Runs statements and prints nothing.
class CPrintDocumentFile::CCode : public CCollection
{
public:
    CCode() : CCollection(CodeType) {}

    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
};

// Its Condition is its PrintIf.
class CPrintDocumentFile::CIf : public CCollection
{
public:
    explicit CIf(int type = IfType) : CCollection(type) {}

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
};

class CPrintDocumentFile::CElse : public CIf
{
public:
    CElse() : CIf(ElseType) {}

    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
};
