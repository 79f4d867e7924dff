#pragma once

#include "report/objects/collections/CPrintItemBlock.h"

// The object for the kind Collection, which lays its children out as a block does. Without an Extent of its own it
// takes the room that the children take, so that what follows doesn't lie over them.
class CPrintGroup : public CPrintItemBlock
{
public:
    explicit CPrintGroup(CPrintObject* parent);

    void Initialize(CPrintOutput& output) override { CPrintCollection::Initialize(output); }
    bool Format(CPrintFormatRequest& request) override;
    void AdvanceArea(CPrintOutput& output, bool force = false) override;

private:
    void AdvancePastChildren(CPrintOutput& output);
};
