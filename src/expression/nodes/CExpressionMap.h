#pragma once

#include "base/core/CSBBTree.h"
#include "expression/nodes/CExpression.h"
#include "expression/nodes/CExpressionBasicOrder.h"

struct CExpressionArrayItem
{
    CExpressionBasicOrder key;
    // A CExpressionBasic or another map.
    CExpressionHolder value;

    friend bool operator<(const CExpressionArrayItem& a, const CExpressionArrayItem& b) { return a.key < b.key; }
};

using CExpressionArrayItems = CSBBTree<CExpressionArrayItem>;

// Values by key, in the order of the keys. The map itself has no value.
class CExpressionMap : public CExpression
{
public:
    // Null when there is no such item.
    CExpression* FindMapItem(CExpressionBasicOrder key) const;
    // An empty item, which replaces one that was there.
    CExpression* AddMapItem(CExpressionBasicOrder key, bool asMap);
    // Finds it; a missing one is added when create says so.
    CExpression* GetMapItem(const CExpressionBasicOrder& key, bool asMap, bool create);

    const CExpressionArrayItems& GetItems() const { return m_items; }

    bool IsMap() const override { return true; }
    void Visit(CExpressionBindingList& list) override;

private:
    CExpressionArrayItems m_items;
};
