#include "expression/nodes/CExpressionMap.h"

#include "expression/nodes/CExpressionBasic.h"

CExpression* CExpressionMap::FindMapItem(CExpressionBasicOrder key) const
{
    const CExpressionArrayItem* const item = m_items.Find({std::move(key), nullptr});
    return item ? item->value.get() : nullptr;
}

CExpression* CExpressionMap::AddMapItem(CExpressionBasicOrder key, bool asMap)
{
    const CExpressionHolder value =
        asMap ? CExpressionHolder(new CExpressionMap) : CExpressionHolder(new CExpressionBasic);
    return m_items.Insert({std::move(key), value}, true)->value.get();
}

CExpression* CExpressionMap::GetMapItem(const CExpressionBasicOrder& key, bool asMap, bool create)
{
    CExpression* const item = FindMapItem(key);
    return item || !create ? item : AddMapItem(key, asMap);
}

void CExpressionMap::Visit(CExpressionBindingList& list)
{
    for (const CExpressionArrayItem& item : m_items)
        item.value->Visit(list);
}
