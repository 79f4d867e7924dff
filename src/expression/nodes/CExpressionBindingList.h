#pragma once

#include "expression/nodes/CExpressionBasic.h"

#include <vector>

// The values that variables had before a trial evaluation: CExpression::Visit fills the
// list, RefreshAll puts them back. Copies of a list share the noted values.
class CExpressionBindingList
{
public:
    void Append(CExpressionHolder variable, CReferencePtr<CExpressionBasic> copy);
    // What is noted of a variable, null when nothing is.
    CExpressionBasic* Find(const CExpression* variable) const;
    void RefreshAll() const;

private:
    struct Binding
    {
        CExpressionHolder variable;
        CReferencePtr<CExpressionBasic> copy;
    };

    std::vector<Binding> m_bindings;
};
