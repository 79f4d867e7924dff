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

// Lays its children out once for each item of some data, over as many pages as that takes. Each repetition has a state
// store of its own. At any moment the repeat has one current repetition, or none.
//
// This class repeats over the indices of an array variable. A data source derives from it, offers its items in
// CollectRepetitions and learns of the current one in SetCurrentItem.
class CPrintRepeat : public CPrintCollection
{
public:
    static constexpr unsigned NoPageLimit = std::numeric_limits<unsigned>::max();
    // The limit for one repeat, counted over all repetitions of the repeats around it.
    static constexpr int MaxRepetitions = 1'000'000;

    explicit CPrintRepeat(CPrintObject* parent);
    ~CPrintRepeat() override;

    // --- What the definition says

    // Divides the page into this many slots of equal height, one for each repetition; 0 means no slots.
    void SetRowsPerFrame(unsigned rows) { m_rowsPerFrame = rows; }
    void SetPageLimit(unsigned pages) { m_pageLimit = pages; }
    // Puts the repetitions beside each other.
    void SetColumnWidth(const CDimensionalValue& width) { m_columnWidth = width; }
    // The condition decides which items become repetitions; GetEnumParam gives their order.
    CCondition& GetRepetitionCondition() { return m_condition; }
    CPrintOutputParams& GetOutputParams() { return m_outputParams; }
    void SetStartNewDocument(bool on) { m_startsNewDocuments = on; }
    // The array that the property RunOverArrayIndices names.
    void SetArrayName(const QString& name) { m_arrayName = name.trimmed(); }
    void SetProgressText(const QCString& text) { m_progressText = text; }
    // The properties MaxZoomFactor and CalculateOnly are stored but have no effect.
    const QSizeF& GetZoomLimits() const { return m_zoomLimits; }
    void SetZoomLimits(float horizontal, float vertical) { m_zoomLimits = {horizontal, vertical}; }
    bool IsCalculateOnly() const { return m_calculateOnly; }
    void SetCalculateOnly(bool on) { m_calculateOnly = on; }

    PrintObjectType GetObjectType() const override { return PrintObjectType::Repeat; }
    bool IsContentObject() const override { return HasContentChild(); }

    // --- Repetitions

    // Returns null when there is no store for the state, as in an outer repeat without a current repetition.
    CPrintRepeatState* GetRepeatState();
    void RunInitLoopOnce(CPrintOutput* output) override;
    // The init loop is the walk over the data source's items, with its BeforeInitLoop and AfterInitLoop statements.
    // This runs those statements again if the layout has gone back and undone them.
    void RedoInitLoopStatements(CPrintOutput* output);
    // The data source calls this for each of its items. Returns true when the item became a repetition.
    bool OfferItem(const CPrintDataParam& item);
    void CountFormattedChild(const CPrintDataParam& item, int axis) override;
    void RemoveRepetition(CPrintBaseParam* store) override;
    std::unique_ptr<CPrintCollectionEnumParam> CreateRepetitionEnum() override;
    std::unique_ptr<CPrintCollectionEnumParam> GetItemEnumerator(int count) override;
    bool IsEmpty() override;
    bool HasNoRepetitions();
    bool IsFirstOccurrence() override;
    bool IsLastOccurrence() override;

    bool HasPart(int axis) override;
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
    // There is nothing to do here, because resetting the repeat's own state resets those of its repetitions.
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
    // True when the first repetition lies on the page that was laid out last.
    bool IsFinished(CPrintOutput& output) override;
    bool IsConditionMet(CPrintOutput& output) override;
    QSize GetContentSize(CPrintOutput& output) override;

    std::unique_ptr<CPrintRenderData> CreateRenderData(CPrintFormatRequest& request) override;
    void PreparePage(CPrintOutput& output, const CPrintPageItem& item) override;
    void Paint(CPrintOutput& output, const CPrintPageItem* item) override;

    // --- A document for each repetition

    CPrintObject* FindActiveRepeat() override
    {
        return m_startsNewDocuments ? this : CPrintCollection::FindActiveRepeat();
    }
    bool HasActiveRepeat() const override { return m_startsNewDocuments; }
    QCString GetDisplayName() override;
    bool IsRepeatMember(CPrintOutput& output) override;
    bool AcceptsRepeat(CPrintOutput& output) override;

protected:
    // An override calls OfferItem for each item. It is called for each repetition of the repeats around this one.
    virtual void CollectRepetitions(CPrintOutput*) {}
    // Tells the data source which item expressions are to read from now on.
    virtual void SetCurrentItem(const CPrintDataParam&) {}
    // The layout has come to the current repetition, wherever the repeat lies in the report.
    virtual void OnRepetitionReached() {}
    virtual std::unique_ptr<CPrintBaseParam> CreateRepetitionStore(const CPrintDataParam& item,
        CPrintBaseParam* parentStore);
    void RecomputeAggregateFlags() override;

private:
    friend class CPrintRepeatLayout;

    void WalkItems(CPrintOutput* output);
    // Runs the init loop unless that has been done, and adds repetitions for array indices that are new since then.
    CPrintRepeatState* GatherRepetitions(CPrintOutput* output);
    void CollectArrayIndices(CPrintRepeatState& state);
    void FilterByIndex(CPrintOutput* output);
    bool MayAddRepetition();
    void SaveCurrentRepetition(CPrintRepeatBackup& backup);
    template<class Visit> void ForEachSavedRepetition(const CPrintRepeatBackup& backup, Visit visit);

    bool HasPageRepetitions();
    // The output must have an area.
    CPrintRepeatSlots MakeSlots(CPrintOutput& output) const;
    // Moves the free area past the page's repetitions, and returns the combined extent flags of their children.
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
    // The item that OfferItem is looking at. It serves as the current item while there is no current repetition.
    const CPrintDataParam* m_offered = nullptr;
    // Set while the items are offered again only to run the statements; their repetitions exist already.
    bool m_isRedoingInitLoop = false;
};
