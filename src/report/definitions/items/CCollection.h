#pragma once

#include "report/definitions/items/CItem.h"

// An item with children. It is the base of all such items, and by itself it is the kind Collection, which only groups.
class CPrintDocumentFile::CCollection : public CItem
{
public:
    // The value of a join property that the definition hasn't set.
    static constexpr const char* NoJoin = "$$$NOJOIN";

    CCollection();
    explicit CCollection(int type) : CItem(type) {}
    // Also copies the list of children and the inner margin.
    CCollection& operator=(const CCollection& other);

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
    // Creates the object, appends and configures it, instantiates the children, and then calls CreateTextFields.
    bool Instantiate(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;
    // Called when the object has its children and its fields.
    virtual void CreateTextFields(CPrintObject&, CInstantiateContext&) {}
    CCollection* AsCollection() override { return this; }

    // The document owns the children.
    CItems children;
    CPropertyText condition;
    CPropertyText join{NoJoin};
    CPropertyText rowJoin{NoJoin};
    CPropertyText columnJoin{NoJoin};
    CDimensionalTextRect innerMargins;
    int innerMarginLine = -1;

protected:
    // Does the work of Instantiate and returns the new object; null for a kind that makes none.
    CPrintObject* InstantiateObject(CInstantiateContext& context);
    // Instantiates the children with the object as their owner, and as their parent if it is a collection.
    void InstantiateChildren(CPrintObject& object, CInstantiateContext& context);

private:
    void ParseJoins(const CPropertyText& joins, int defaultKind, CPrintCollection& collection,
        CPrintDocumentFile& document) const;
};

// The kind Code, which runs statements and prints nothing.
class CPrintDocumentFile::CCode : public CCollection
{
public:
    CCode() : CCollection(CodeType) {}

    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
};

// The kind If. Its property Condition is treated as PrintIf.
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
