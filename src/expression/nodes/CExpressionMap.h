#pragma once

#include "expression/nodes/CExpression.h"
#include "expression/nodes/CExpressionBasicOrder.h"

#include <map>

// Values by key, in the order of the keys. An item is a value of its own or another map.
// The map itself has no value.
class CExpressionMap : public CExpression
{
public:
    // Null when there is no such item.
    CExpression* FindMapItem(const CExpressionBasicOrder& key) const;
    // An empty item, which replaces one that was there.
    CExpression* AddMapItem(CExpressionBasicOrder key, bool asMap);
    // Finds it; a missing one is added when create says so.
    CExpression* GetMapItem(CExpressionBasicOrder key, bool asMap, bool create);

    bool IsMap() const override { return true; }
    void Visit(CExpressionBindingList& list) override;

private:
    std::map<CExpressionBasicOrder, CExpressionHolder> m_items;
};
