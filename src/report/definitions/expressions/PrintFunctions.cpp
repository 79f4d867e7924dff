#include "report/definitions/expressions/PrintFunctions.h"

#include "report/objects/base/CPrintObject.h"
#include "report/objects/collections/CPrintCollectionEnumParam.h"

namespace {

// Puts the question to the repeat that lies as many levels above the object as the argument says; one level by default.
template<bool (CPrintObject::*question)()>
std::optional<bool> AskRepeat(CPrintObject* object, CExpression* argument, int)
{
    int levels = 1;
    if (argument && !argument->EvaluateAs(&levels))
        return std::nullopt;
    for (; object && levels > 0; --levels)
        object = object->GetParent();
    return object && object->IsObjectType(PrintObjectType::Repeat) && (object->*question)();
}

// True when no repetition of the owner has the value that the argument has now.
std::optional<bool> RemoveDuplicates(CPrintObject* owner, CExpression* argument, int count)
{
    CExpressionScratchValue value;
    if (!owner || !argument || !argument->EvaluateInto(value))
        return std::nullopt;
    const std::unique_ptr<CPrintCollectionEnumParam> items = owner->GetItemEnumerator(count);
    while (items && items->Next()) {
        CExpressionScratchValue other;
        if (argument->EvaluateInto(other) && other.IsEqual(value))
            return false;
    }
    return true;
}

constexpr std::pair<QStringView, CPrintExpressionFooBs::Function> PrintFunctionTable[] = {
    {u"IsFirst", AskRepeat<&CPrintObject::IsFirstOccurrence>},
    {u"IsLast", AskRepeat<&CPrintObject::IsLastOccurrence>},
    {u"RemoveDuplicates", RemoveDuplicates},
};

} // namespace

CPrintExpressionFooBs::Function CPrintExpressionFooBs::Find(const QString& name)
{
    for (const auto& [word, function] : PrintFunctionTable) {
        if (word == name)
            return function;
    }
    return nullptr;
}

bool CPrintExpressionFooBs::Evaluate(const CTypedValuePtr& target)
{
    const std::optional<bool> answer = m_function(m_owner, m_argument.get(), m_count);
    return answer && target.SetFromInt(*answer);
}
