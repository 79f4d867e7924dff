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
    // What is noted of a variable, null when nothing is.
    CExpressionBasic* Find(const CExpression* variable) const;
    // Items that the map gets later lose their values when the others are put back.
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
