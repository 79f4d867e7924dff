#pragma once

#include "report/objects/base/CPrintObject.h"

class CPrintPageBreakState : public CPrintObjectState
{
public:
    enum class Phase { Before, Broken, NextPageBegun };

    void CopyFrom(const CPrintObjectBaseState& other) override;
    std::unique_ptr<CPrintObjectBaseState> CreateEmpty() const override;
    void Reset() override;

    int breakPage = -1;
    // The full page that the break would have ended, had the objects before it been complete there; else -1.
    int waitPage = -1;
    Phase phase = Phase::Before;
};

// The kind PageBreak: it uses up the rest of the page, once in each repetition.
class CPrintPageBreak : public CPrintObject
{
public:
    using CPrintObject::CPrintObject;

    // True when this break has ended the page that is being laid out.
    bool IsBreaking();

    PrintObjectType GetObjectType() const override { return PrintObjectType::PageBreak; }
    bool IsContentObject() const override { return true; }
    std::unique_ptr<CPrintObjectState> CreateState() override;
    bool PrepareLayout(CPrintFormatRequest& request) override;
    bool IsFormatComplete(CPrintOutput& output, bool doneAnswer) override;
    QRect GetStateRect(const CPrintOutput& output, MeasureUnit unit = MeasureUnit::Pixels) override;

private:
    CPrintPageBreakState* GetBreakState();
    bool ContinueAfterBreak(CPrintPageBreakState& state);
    bool IsDue(CPrintPageBreakState& state, CPrintOutput& output);
    bool HasWaitedInVain(const CPrintPageBreakState& state, int page);
};
