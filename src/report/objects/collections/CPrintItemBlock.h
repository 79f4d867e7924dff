#pragma once

#include "report/objects/collections/CPrintCollection.h"

class CPrintRenderDataItemBlock : public CPrintRenderDataCollection
{
};

// The kind ItemBlock: lays its children out as one unit, optionally with a frame, in columns or on a limited number of
// pages. Without AllowVerticalBreak it keeps them on one page. CPrintItemBlockLayout does the work.
class CPrintItemBlock : public CPrintCollection
{
public:
    static constexpr int NoPageLimit = -1;

    explicit CPrintItemBlock(CPrintObject* parent);
    ~CPrintItemBlock() override;

    int GetColumnCount() const { return m_columnCount; }
    void SetColumnCount(int count) { m_columnCount = count; }
    const CDimensionalValue& GetColumnGap() const { return m_columnGap; }
    void SetColumnGap(const CDimensionalValue& gap) { m_columnGap = gap; }
    int GetMaxPages() const { return m_maxPages; }
    void SetMaxPages(int pages) { m_maxPages = pages; }
    // The property BetweenBorder, which is stored but never painted.
    CPrintAttributes& GetBetweenAttributes() { return *m_betweenAttributes; }

    PrintObjectType GetObjectType() const override { return PrintObjectType::ItemBlock; }
    bool IsContentObject() const override { return HasContentChild(); }
    bool BeginPrinting(CPrintOutput& output) override;
    void Initialize(CPrintOutput& output) override;
    void EndPrinting(CPrintOutput& output) override;
    void FormatChildren(CPrintOutput& output, unsigned steps) override;
    bool Format(CPrintFormatRequest& request) override;
    void MissPage(CPrintFormatRequest& request) override;
    bool PlaceOnPage(CPrintOutput& output) override;
    void ContinueFormat(CPrintOutput& output) override;
    std::unique_ptr<CPrintRenderData> CreateRenderData(CPrintFormatRequest& request) override;
    bool ForcePlace(CPrintFormatRequest& request, bool doneAnswer) override;
    bool IsFormatComplete(CPrintOutput& output, bool doneAnswer) override;
    bool IsFinished(CPrintOutput&) override { return true; }
    bool IsConditionMet(CPrintOutput& output) override;
    void Paint(CPrintOutput& output, const CPrintPageItem* item) override;

private:
    friend class CPrintItemBlockLayout;

    bool IsContentComplete(CPrintOutput& output) const;

    int m_columnCount = 1;
    int m_maxPages = NoPageLimit;
    CDimensionalValue m_columnGap;
    std::unique_ptr<CPrintAttributes> m_betweenAttributes;
};
