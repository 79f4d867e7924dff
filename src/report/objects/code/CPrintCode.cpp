#include "report/objects/code/CPrintCode.h"

bool CPrintCode::PrepareLayout(CPrintFormatRequest& request)
{
    CPrintObjectState* state = GetState();
    if (!state)
        return false;
    const PrintStatus before = state->status;
    CPrintObject::PrepareLayout(request);
    if (state->status == PrintStatus::Formatted) {
        if (before < PrintStatus::Formatting)
            ExecutePhaseExpressions(PrintPhase::BeforeFormatting);
        else if (before == PrintStatus::Formatted)
            state->status = PrintStatus::Skipped;
    }
    if (!state->IsPlaced())
        return false;
    ExecutePhaseExpressions(PrintPhase::Formatting);
    for (const auto& child : GetChildren())
        child->PrepareLayout(request);
    return false;
}

bool CPrintIf::PrepareLayout(CPrintFormatRequest& request)
{
    const CPrintObjectState* state = GetState();
    if (!state)
        return false;
    CPrintObject::PrepareLayout(request);
    const bool holds = ConditionHolds();
    if (holds && state->IsPlaced())
        ExecutePhaseExpressions(PrintPhase::Formatting);
    for (const auto& child : GetChildren()) {
        if (holds != (child->GetObjectType() == PrintObjectType::Else))
            child->PrepareLayout(request);
    }
    return false;
}
