#include "report/objects/code/CPrintCode.h"

#include "report/output/run/CPrintObjects.h"

bool CPrintCode::PrepareLayout(CPrintFormatRequest& request)
{
    CPrintObjectState* state = GetState();
    CPrintObjects* root = GetPrintObjects();
    // Code at the end of a repetition is not reached when the page is full, so it still runs after that repetition has
    // ended. Code that has had its turn doesn't run again.
    if (!state || (root->IsInEndedRepetition() && state->status != PrintStatus::Unformatted))
        return false;
    const auto running = root->SetInEndedRepetition(false);
    Run(request, *state);
    return false;
}

void CPrintCode::Run(CPrintFormatRequest& request, CPrintObjectState& state)
{
    const PrintStatus before = state.status;
    CPrintObject::PrepareLayout(request);
    if (state.status == PrintStatus::Formatted) {
        if (before < PrintStatus::Formatting)
            ExecutePhaseExpressions(PrintPhase::BeforeFormatting);
        else if (before == PrintStatus::Formatted)
            state.status = PrintStatus::Skipped;
    }
    if (!state.IsPlaced())
        return;
    ExecutePhaseExpressions(PrintPhase::Formatting);
    for (const auto& child : GetChildren())
        child->PrepareLayout(request);
}

void CPrintIf::Run(CPrintFormatRequest& request, CPrintObjectState& state)
{
    CPrintObject::PrepareLayout(request);
    const bool holds = ConditionHolds();
    if (holds && state.IsPlaced())
        ExecutePhaseExpressions(PrintPhase::Formatting);
    for (const auto& child : GetChildren()) {
        if (holds != (child->GetObjectType() == PrintObjectType::Else))
            child->PrepareLayout(request);
    }
}
