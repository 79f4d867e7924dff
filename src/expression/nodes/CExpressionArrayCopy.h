#pragma once

#include "expression/nodes/CExpressionMap.h"

#include <vector>

// A node that selects an item of a map by its indices, as in Name[2021][3], and behaves as that item. Reading a missing
// item gives no value; assigning to it creates the item and the maps on the way to it.
class CExpressionArrayCopy : public CExpression
{
public:
    explicit CExpressionArrayCopy(CReferencePtr<CExpressionMap> map) : m_map(std::move(map)) {}

    void AddIndex(CExpressionHolder index) { m_indices.push_back(std::move(index)); }

    bool Evaluate(const CTypedValuePtr& target) override { return EvaluateAs(target); }
    bool EvaluateInto(CExpressionScratchValue& value) override;
    ExpressionType GetResultType() const override;
    bool AssignFrom(CExpression& source, AssignmentCode code) override;
    void Visit(CExpressionBindingList& list) override;
    // A missing item has nothing to print.
    bool IsSuppressedValue(const CTypedValuePtr& value) const override;
    int NotifyOwner(int code, CExpression* node = nullptr) override;
    CReferencePtr<CExpressionOwner> GetOwner() const override;
    CReferencePtr<CExpressionOwner> GetOwnerOfLastValue() const override { return m_lastOwner; }

private:
    // Null when an index has no value, a level is no map or the item is missing.
    CExpression* FindItem(bool create) const;

    CReferencePtr<CExpressionMap> m_map;
    std::vector<CExpressionHolder> m_indices;
    CReferencePtr<CExpressionOwner> m_lastOwner;
};
