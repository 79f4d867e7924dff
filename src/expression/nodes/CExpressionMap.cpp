#include "expression/nodes/CExpressionMap.h"

#include "expression/nodes/CExpressionBasic.h"

CExpression* CExpressionMap::FindMapItem(const CExpressionBasicOrder& key) const
{
    const auto found = m_items.find(key);
    return found == m_items.end() ? nullptr : found->second.get();
}

CExpression* CExpressionMap::AddMapItem(CExpressionBasicOrder key, bool asMap)
{
    const CExpressionHolder item = asMap ? CExpressionHolder(new CExpressionMap) : CExpressionHolder(new CExpressionBasic);
    m_items.insert_or_assign(std::move(key), item);
    return item.get();
}

CExpression* CExpressionMap::GetMapItem(CExpressionBasicOrder key, bool asMap, bool create)
{
    CExpression* const item = FindMapItem(key);
    return item || !create ? item : AddMapItem(std::move(key), asMap);
}

void CExpressionMap::Visit(CExpressionBindingList& list)
{
    for (const auto& [key, item] : m_items)
        item->Visit(list);
}
