#pragma once

#include "expression/nodes/CExpressionBasicOrder.h"

#include <memory>

// Identifies the item of a data source for which a repetition stands. The base class identifies no item.
class CPrintDataParam
{
public:
    virtual ~CPrintDataParam() = default;

    virtual std::unique_ptr<CPrintDataParam> Clone() const { return std::make_unique<CPrintDataParam>(); }
    // Each subclass returns a number of its own.
    virtual int GetKind() const { return 0; }
    virtual bool Equals(const CPrintDataParam& other) const { return GetKind() == 0 && other.GetKind() == 0; }
    bool NotEquals(const CPrintDataParam& other) const { return !Equals(other); }
    virtual QCString GetText() const { return {}; }
};

// Identifies an item by a pointer to an object, which must outlive the report's layout.
template<class Object, int kind> class CPrintDataParamPtr : public CPrintDataParam
{
public:
    explicit CPrintDataParamPtr(const Object* object) : m_object(object) {}

    // Returns the item's object; null for an item of another kind.
    static const Object* GetObject(const CPrintDataParam& item)
    {
        return item.GetKind() == kind ? static_cast<const CPrintDataParamPtr&>(item).m_object : nullptr;
    }

    std::unique_ptr<CPrintDataParam> Clone() const override { return std::make_unique<CPrintDataParamPtr>(m_object); }
    int GetKind() const override { return kind; }
    bool Equals(const CPrintDataParam& other) const override
    {
        return other.GetKind() == kind && GetObject(other) == m_object;
    }

private:
    const Object* m_object;
};

// An index of an array variable.
using CPrintDataParamIndex = CPrintDataParamPtr<CExpressionBasicOrder, -1>;
