// The built-in functions that remember the values they have seen. The memory lasts as long as the call's node, so a
// program that wants to start over parses the expression again.

#include "expression/functions/CExpressionBinaryFoos.h"
#include "expression/nodes/CPreviewScope.h"

namespace {

// True when the item isn't in the set yet. The item is then added, except during a preview.
template<class Item> bool IsNew(CSBBTree<Item>& seen, const Item& item)
{
    if (seen.Find(item))
        return false;
    if (!CPreviewScope::IsActive())
        seen.Insert(item);
    return true;
}

// HasChanged(x) is true when x differs from its value at the previous evaluation, or gets its first value.
class CExpressionHasChanged : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        if (GetCount() == 0)
            return false;
        CExpressionVariant value;
        ReadValue(0, value);
        const bool hasChanged = value.IsNotEqual(m_previous);
        if (!CPreviewScope::IsActive())
            m_previous = std::move(value);
        return target.SetFromInt(hasChanged);
    }

    CExpressionVariant m_previous;
};

class CExpressionIsFirstEncounter : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        if (GetCount() == 0)
            return false;
        CExpressionVariant value;
        ReadValue(0, value);
        return target.SetFromInt(IsNew(m_seen, value));
    }

    CExpressionVariantMap m_seen;
};

class CExpressionIsGlobalUnique : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        CGlobalUniqueItem item;
        for (int i = 0; i < GetCount(); ++i) {
            CExpressionVariant value;
            ReadValue(i, value);
            item.Append(std::move(value));
        }
        return target.SetFromInt(IsNew(m_seen, item));
    }

    CGlobalUniqueItems m_seen;
};

} // namespace

void RegisterRememberingFunctions(CExpressionBinaryFoos& functions)
{
    functions.RegisterBuiltin("HasChanged", CreateFunction<CExpressionHasChanged, ExpressionType::Bool>);
    functions.RegisterBuiltin("IsFirstEncounter", CreateFunction<CExpressionIsFirstEncounter, ExpressionType::Bool>);
    functions.RegisterBuiltin("IsGlobalUnique", CreateFunction<CExpressionIsGlobalUnique, ExpressionType::Bool>);
}
