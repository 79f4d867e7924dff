#pragma once

#include "base/core/CSBBTree.h"
#include "expression/nodes/CExpression.h"
#include "expression/nodes/CExpressionBasicOrder.h"

struct CExpressionArrayItem
{
    CExpressionBasicOrder key;
    // The value is a CExpressionBasic or another map.
    CExpressionHolder value;

    friend bool operator<(const CExpressionArrayItem& a, const CExpressionArrayItem& b) { return a.key < b.key; }
};

using CExpressionArrayItems = CSBBTree<CExpressionArrayItem>;

// A node that holds values by key, sorted by their keys. The map itself has no value.
class CExpressionMap : public CExpression
{
public:
    // Null when there is no such item.
    CExpression* FindMapItem(CExpressionBasicOrder key) const;
    // Adds an empty variable, or an empty map with asMap, and replaces any item with the same key.
    CExpression* AddMapItem(CExpressionBasicOrder key, bool asMap);
    // Returns the item with the key. A missing item is added when create is true, and gives null otherwise.
    CExpression* GetMapItem(const CExpressionBasicOrder& key, bool asMap, bool create);

    const CExpressionArrayItems& GetItems() const { return m_items; }

    bool IsMap() const override { return true; }
    void Visit(CExpressionBindingList& list) override;

private:
    CExpressionArrayItems m_items;
};
