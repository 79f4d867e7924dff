#pragma once

#include "expression/nodes/CExpressionBasic.h"

#include <unordered_map>
#include <vector>

// The values that variables had before a trial evaluation: CExpression::Visit fills the
// list, RefreshAll puts them back. Copies of a list share the noted values.
class CExpressionBindingList
{
public:
    void Append(CExpressionHolder variable, CReferencePtr<CExpressionBasic> copy);
    // Returns the recorded copy of a variable; null when there is none.
    CExpressionBasic* Find(const CExpression* variable) const;
    // Registers a map, so that RefreshAll also clears the items that were added to it after the visit.
    void AppendMap(CExpressionHolder map) { m_maps.push_back(std::move(map)); }
    void RefreshAll() const;

private:
    struct Binding
    {
        CExpressionHolder variable;
        CReferencePtr<CExpressionBasic> copy;
    };

    std::unordered_map<const CExpression*, Binding> m_bindings;
    std::vector<CExpressionHolder> m_maps;
};
