#pragma once

#include "report/objects/code/CCondition.h"
#include "report/objects/collections/CPrintCollection.h"
#include "report/objects/repeat/CPrintOutputParams.h"
#include "report/objects/states/CPrintBaseParam.h"

#include <QSizeF>

class CPrintRepeatSlots;
class CPrintRepeatState;
enum class PrintEventKind;
struct CPrintRepeatBackup;

class CPrintRenderDataRepeat : public CPrintRenderDataCollection
{
public:
    QCString filename;
    CPrintEmail email;
};

// Lays its children out once for each item of some data, over as many pages as that takes. Each
// repetition is a state store of its own; the repeat is at one of them, or at none.
//
// This class repeats over the indices of an array variable. A data source derives from it,
// offers its items in CollectRepetitions and follows the repetitions in SetCurrentItem.
class CPrintRepeat : public CPrintCollection
{
public:
    static constexpr unsigned NoPageLimit = std::numeric_limits<unsigned>::max();
    // Of one repeat, in all repetitions of those around it.
    static constexpr int MaxRepetitions = 1'000'000;

    explicit CPrintRepeat(CPrintObject* parent);
    ~CPrintRepeat() override;

    // --- What the definition says

    // Divides the page into that many slots, one for each repetition; 0 for none.
    void SetRowsPerFrame(unsigned rows) { m_rowsPerFrame = rows; }
    void SetPageLimit(unsigned pages) { m_pageLimit = pages; }
    // Puts the repetitions beside each other.
    void SetColumnWidth(const CDimensionalValue& width) { m_columnWidth = width; }
    // Which items become repetitions. Their order is GetEnumParam's.
    CCondition& GetRepetitionCondition() { return m_condition; }
    CPrintOutputParams& GetOutputParams() { return m_outputParams; }
    void SetStartNewDocument(bool on) { m_startsNewDocuments = on; }
    // RunOverArrayIndices
    void SetArrayName(const QString& name) { m_arrayName = name.trimmed(); }
    void SetProgressText(const QCString& text) { m_progressText = text; }
    // Definitions may give these two; they change nothing.
    const QSizeF& GetZoomLimits() const { return m_zoomLimits; }
    void SetZoomLimits(float horizontal, float vertical) { m_zoomLimits = {horizontal, vertical}; }
    bool IsCalculateOnly() const { return m_calculateOnly; }
    void SetCalculateOnly(bool on) { m_calculateOnly = on; }

    PrintObjectType GetObjectType() const override { return PrintObjectType::Repeat; }
    bool IsContentObject() const override { return HasContentChild(); }

    // --- Repetitions

    // Null without a store to keep it in.
    CPrintRepeatState* GetRepeatState();
    void RunInitLoopOnce(CPrintOutput* output) override;
    // Runs the statements of the init loop once more if a layout that went back has undone them.
    void RedoInitLoopStatements(CPrintOutput* output);
    // For the data source, item by item. True when it became a repetition.
    bool OfferItem(const CPrintDataParam& item);
    void CountFormattedChild(const CPrintDataParam& item, int axis) override;
    void RemoveRepetition(CPrintBaseParam* store) override;
    std::unique_ptr<CPrintCollectionEnumParam> CreateRepetitionEnum() override;
    std::unique_ptr<CPrintCollectionEnumParam> GetItemEnumerator(int count) override;
    bool IsEmpty() override;
    bool HasNoRepetitions();
    bool IsFirstOccurrence() override;
    bool IsLastOccurrence() override;

    bool HasPart(int axis) override { return m_condition.Holds(axis); }
    void ResetPart(int axis) override { m_condition.Compile(axis); }
    QCString GetPartText(int) const override { return m_condition.GetText(); }
    bool HasOwnText() override { return m_condition.MentionsIndex(); }

    // --- States

    int AllocateStateIndex() override { return m_stateCounter.Next(); }
    CPrintBaseParam* GetStateStore() override { return m_current; }
    std::unique_ptr<CPrintObjectState> CreateState() override;
    void UpdatePosition(const CPrintPositionRecord& position) override;
    void SaveState(const CPrintBackupStateID& id, bool allRepetitions) override;
    void RestoreState(const CPrintBackupStateID& id, bool keepCurrent) override;
    void DiscardState(const CPrintBackupStateID& id) override;
    // Its state resets those of the repetitions.
    void ResetStates() override {}
    void MarkUnformatted() override;

    // --- The print run and the layout

    void Initialize(CPrintOutput& output) override;
    void EndPrinting(CPrintOutput& output) override;
    void FormatChildren(CPrintOutput& output, unsigned steps) override;

    bool Format(CPrintFormatRequest& request) override;
    void BeginFormat(CPrintFormatRequest& request) override;
    bool PrepareLayout(CPrintFormatRequest& request) override;
    bool PlaceOnPage(CPrintOutput& output) override;
    void ContinueFormat(CPrintOutput& output) override;
    bool AcceptsChildAt(const CPrintObject& child, CPrintOutput& output) override;
    bool ForcePlace(CPrintFormatRequest& request, bool doneAnswer) override;
    bool IsFormatComplete(CPrintOutput& output, bool doneAnswer) override;
    // Its first repetition lies on the page.
    bool IsFinished(CPrintOutput& output) override;
    bool IsConditionMet(CPrintOutput& output) override;
    QSize GetContentSize(CPrintOutput& output) override;

    std::unique_ptr<CPrintRenderData> CreateRenderData(CPrintFormatRequest& request) override;
    void PreparePage(CPrintOutput& output, const CPrintPageItem& item) override;
    void Paint(CPrintOutput& output, const CPrintPageItem* item) override;

    // --- A document for each repetition

    CPrintObject* FindActiveRepeat() override { return m_startsNewDocuments ? this : CPrintCollection::FindActiveRepeat(); }
    bool HasActiveRepeat() const override { return m_startsNewDocuments; }
    QCString GetDisplayName() override;
    bool IsRepeatMember(CPrintOutput& output) override;
    bool AcceptsRepeat(CPrintOutput& output) override;

protected:
    // Calls OfferItem for each item, once for each repetition of the repeats around this one.
    virtual void CollectRepetitions(CPrintOutput*) {}
    // What expressions are to read from now on.
    virtual void SetCurrentItem(const CPrintDataParam&) {}
    // The layout has come to the current repetition, wherever the repeat lies in the report.
    virtual void OnRepetitionReached() {}
    virtual std::unique_ptr<CPrintBaseParam> CreateRepetitionStore(const CPrintDataParam& item, CPrintBaseParam* parentStore);
    void RecomputeAggregateFlags() override;

private:
    friend class CPrintRepeatLayout;

    void WalkItems(CPrintOutput* output);
    // The init loop, and the array indices that came since.
    CPrintRepeatState* GatherRepetitions(CPrintOutput* output);
    void CollectArrayIndices(CPrintRepeatState& state);
    void FilterByIndex(CPrintOutput* output);
    bool MayAddRepetition();
    void SaveCurrentRepetition(CPrintRepeatBackup& backup);
    template<class Visit> void ForEachSavedRepetition(const CPrintRepeatBackup& backup, Visit visit);

    bool HasPageRepetitions();
    // The output has an area.
    CPrintRepeatSlots MakeSlots(CPrintOutput& output) const;
    // Moves the free area past the page's repetitions, and answers the extent flags of their children.
    unsigned AdvancePastPage(CPrintOutput& output, bool placeAgain);
    void MeasureAllRepetitions(CPrintFormatRequest& request);
    void ReportProgress(PrintEventKind kind, int count);

    unsigned m_rowsPerFrame = 0;
    unsigned m_pageLimit = NoPageLimit;
    CDimensionalValue m_columnWidth{0, MeasureUnit::Pixels};
    QSizeF m_zoomLimits{std::numeric_limits<float>::max(), std::numeric_limits<float>::max()};
    CCondition m_condition;
    CPrintOutputParams m_outputParams;
    QString m_arrayName;
    QCString m_progressText;
    bool m_startsNewDocuments = false;
    bool m_calculateOnly = false;

    CPrintStateCounter m_stateCounter;
    int m_repetitionCount = 0;
    CPrintBaseParam* m_current = nullptr;
    const CPrintBaseParam* m_lastDocumentStore = nullptr;
    // While OfferItem runs: the current item when no repetition is.
    const CPrintDataParam* m_offered = nullptr;
    // The items are offered only for the statements; their repetitions are there already.
    bool m_isRedoingInitLoop = false;
};
