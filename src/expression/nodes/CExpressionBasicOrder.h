#pragma once

#include "expression/values/CExpressionVariant.h"

// The key of an item in a CExpressionMap. Numbers compare by value whatever their types, so 2 finds what 2.0 stored.
// Other values are ordered by type first.
class CExpressionBasicOrder
{
public:
    explicit CExpressionBasicOrder(CExpressionVariant value) : m_value(std::move(value)) {}

    const CExpressionVariant& GetValue() const { return m_value; }
    bool IsLess(const CExpressionBasicOrder& other) const;
    friend bool operator<(const CExpressionBasicOrder& a, const CExpressionBasicOrder& b) { return a.IsLess(b); }

private:
    CExpressionVariant m_value;
};
