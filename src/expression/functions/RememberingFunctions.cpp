// The built-in functions that remember the values they have seen. The memory lasts as long as the call's node, but a
// CExpressionUndoScope can take it back.

#include "expression/functions/CExpressionBinaryFoos.h"
#include "expression/nodes/CExpressionAnswers.h"
#include "expression/nodes/CExpressionUndoScope.h"
#include "expression/nodes/CPreviewScope.h"

#include <memory>
#include <optional>

namespace {

class CRememberingFunction : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;

    bool Evaluate(const CTypedValuePtr& target) final
    {
        const bool* const known = CExpressionAnswers::Find(*this);
        const std::optional<bool> answer = known ? *known : Answer();
        return answer && target.SetFromInt(*answer);
    }

    // Returns nothing when an argument is missing. During a preview it remembers nothing.
    virtual std::optional<bool> Answer() = 0;
};

// HasChanged(x) is true when x differs from its value at the previous evaluation, or gets its first value.
class CExpressionHasChanged : public CRememberingFunction
{
    using CRememberingFunction::CRememberingFunction;

    std::optional<bool> Answer() override
    {
        if (GetCount() == 0)
            return std::nullopt;
        CExpressionVariant value;
        ReadValue(0, value);
        const CExpressionVariant former = m_previous->GetValue();
        const bool hasChanged = value.IsNotEqual(former);
        if (!CPreviewScope::IsActive()) {
            m_previous->SetValue(std::move(value));
            CExpressionAnswers::Add(*this, hasChanged, [previous = m_previous, former] { previous->SetValue(former); });
        }
        return hasChanged;
    }

    const CReferencePtr<CExpressionBasic> m_previous = new CExpressionBasic;
};

// A function that is true for what it hasn't been asked about before.
template<class Item, class Items> class CEncounterFunction : public CRememberingFunction
{
    using CRememberingFunction::CRememberingFunction;

protected:
    bool IsNew(const Item& item)
    {
        const bool isNew = !m_seen->Find(item);
        if (CPreviewScope::IsActive())
            return isNew;
        std::function<void()> takeBack;
        if (isNew) {
            m_seen->Insert(item);
            takeBack = [seen = m_seen, item] { seen->Remove(item); };
            CExpressionUndoScope::Note(takeBack);
        }
        CExpressionAnswers::Add(*this, isNew, std::move(takeBack));
        return isNew;
    }

private:
    const std::shared_ptr<Items> m_seen = std::make_shared<Items>();
};

class CExpressionIsFirstEncounter : public CEncounterFunction<CExpressionVariant, CExpressionVariantMap>
{
    using CEncounterFunction::CEncounterFunction;

    std::optional<bool> Answer() override
    {
        if (GetCount() == 0)
            return std::nullopt;
        CExpressionVariant value;
        ReadValue(0, value);
        return IsNew(value);
    }
};

class CExpressionIsGlobalUnique : public CEncounterFunction<CGlobalUniqueItem, CGlobalUniqueItems>
{
    using CEncounterFunction::CEncounterFunction;

    std::optional<bool> Answer() override
    {
        CGlobalUniqueItem item;
        for (int i = 0; i < GetCount(); ++i) {
            CExpressionVariant value;
            ReadValue(i, value);
            item.Append(std::move(value));
        }
        return IsNew(item);
    }
};

} // namespace

void RegisterRememberingFunctions(CExpressionBinaryFoos& functions)
{
    functions.RegisterBuiltin("HasChanged", CreateFunction<CExpressionHasChanged, ExpressionType::Bool>);
    functions.RegisterBuiltin("IsFirstEncounter", CreateFunction<CExpressionIsFirstEncounter, ExpressionType::Bool>);
    functions.RegisterBuiltin("IsGlobalUnique", CreateFunction<CExpressionIsGlobalUnique, ExpressionType::Bool>);
}
