#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "base/text/CLanguageLocale.h"
#include "paint/measures/CDimensionalValue.h"
#include "report/objects/base/CPrintParentInfo.h"
#include "report/objects/base/PrintFlags.h"
#include "report/objects/code/CPrintObjectVariables.h"
#include "report/objects/states/CPrintObjectState.h"

#include <QMargins>

class CPrintAttributes;
class CPrintCollection;
class CPrintCollectionEnumParam;
class CPrintDocumentFile;
class CPrintObjects;
class CPrintPageContent;
class CPrintPageItem;
class CPrintRelatedObject;
class CPrintRenderData;
class QTextCursor;
class QTextDocument;

// The answer of a condition. No condition holds; one without a value fails.
enum class ConditionResult { Holds, Fails, NotBoolean };

// For a look at the next page: where a repetition that began on this page is taken to begin.
enum class RepetitionStart { Stays, NextPage };

// An element of a report. The objects form a tree below CPrintObjects; a collection owns its
// children. An object is laid out once a page and once a repetition, so it keeps no layout
// itself: that lies in its state, and what painting needs lies in the render data of its page
// items.
//
// Made, configured, painted and freed on the GUI thread, laid out on the formatter's; never
// by both at once. Nothing here reports an error: without a parent, a state store or a state
// an operation does nothing and answers false, null or a null rectangle.
class CPrintObject : public CExpressionTypedRoot
{
public:
    static constexpr int NoStateIndex = -1;

    // The parent, null for the root, takes the object over with AddChild.
    explicit CPrintObject(CPrintObject* parent);
    ~CPrintObject() override;
    Q_DISABLE_COPY(CPrintObject)

    // --- What it is

    virtual PrintObjectType GetObjectType() const { return PrintObjectType::Object; }
    virtual bool IsObjectType(PrintObjectType type) const { return type == GetObjectType(); }
    virtual bool IsCollection() const { return false; }
    // It counts as something to print.
    virtual bool IsContentObject() const { return false; }
    // It makes no page items: it stands inside Code, If or Else.
    virtual bool IsNonPrinting() const { return m_parent && m_parent->IsNonPrinting(); }
    virtual bool IsDataDependent() const { return false; }
    virtual bool CanPrint() const { return true; }
    // Bits of PrintAggregate.
    virtual unsigned GetAggregateFlags(AggregateOf) { return 0; }

    // --- The tree

    CPrintObject* GetParent() const { return m_parent; }
    // The object itself or the nearest parent that is one.
    virtual CPrintCollection* GetCollection() { return m_parent ? m_parent->GetCollection() : nullptr; }
    // Null when the top of the tree is no root.
    CPrintObjects* GetPrintObjects();
    virtual CPrintDocumentFile* GetDocumentContext() const { return m_parent ? m_parent->GetDocumentContext() : nullptr; }
    // The nearest object that is or holds both; null when there is none.
    CPrintObject* FindCommonAncestor(const CPrintObject* other);
    // The current data item of a kind, here or further up.
    virtual CPrintFoundData FindData(int kind, const CPrintParentInfo& query);

    // --- What the definition says

    // The property Name, by which joins find a collection.
    const QCString& GetObjectName() const { return m_name; }
    void SetObjectName(const QCString& name) { m_name = name; }
    // "Edit", "Repeat", ...
    const QCString& GetKindWord() const { return m_kindWord; }
    void SetKindWord(const QCString& word) { m_kindWord = word; }
    int GetLineNumber() const { return m_lineNumber; }
    void SetLineNumber(int line) { m_lineNumber = line; }
    const CLanguageLocale& GetLanguage() const { return m_language; }
    void SetLanguage(const CLanguageLocale& language) { m_language = language; }

    // Bits of PrintAlign. HasAlign and HasExtent: any bit of the mask.
    unsigned GetFlags() const { return m_alignFlags; }
    void SetFlags(unsigned flags) { m_alignFlags = flags; }
    bool HasAlign(unsigned mask) const { return m_alignFlags & mask; }
    // Bits of PrintExtent.
    unsigned GetExtentFlags() const { return m_extentFlags; }
    void SetExtentFlags(unsigned flags) { m_extentFlags = flags; }
    void SetExtentFlag(unsigned mask, bool on = true) { m_extentFlags = on ? m_extentFlags | mask : m_extentFlags & ~mask; }
    // As SetExtentFlags, but DoSaveState is set when it was, or when the object depends on data.
    void SetPrintFlags(unsigned flags);
    bool HasExtent(unsigned mask) const { return m_extentFlags & mask; }
    bool TakesRoom() const { return HasExtent(PrintExtent::TakesRoom); }

    const CDimensionalRect& GetDefinitionRect() const { return m_definitionRect; }
    // Both also set the state's rectangle: null unless the output has a painter or a device.
    void SetDefinitionRect(const CDimensionalRect& rect, const CPrintOutput* output = nullptr);
    void SetRectInUnit(const QRect& rect, MeasureUnit unit, const CPrintOutput* output);
    // The four distances, without flags.
    const CDimensionalRect& GetMargins() const { return m_margins; }
    void SetMargins(const CDimensionalRect& margins) { m_margins.SetValuesFrom(margins); }
    CPrintAttributes& GetAttributes() { return *m_attributes; }
    const CPrintAttributes& GetAttributes() const { return *m_attributes; }

    // --- States

    // NoStateIndex when no parent has a store.
    virtual int AllocateStateIndex() { return m_parent ? m_parent->AllocateStateIndex() : NoStateIndex; }
    // Takes a state index, once.
    virtual void OnAttached();
    // Where the states of the children lie: null in a repeat that is at no repetition.
    virtual CPrintBaseParam* GetStateStore() { return GetParentStateStore(); }
    // Where the own state lies.
    CPrintBaseParam* GetParentStateStore() const { return m_parent ? m_parent->GetStateStore() : nullptr; }
    virtual std::unique_ptr<CPrintObjectState> CreateState();
    // Of the class that CreateState makes. Null without a store or an index.
    CPrintObjectState* GetState(bool create = true);
    // Moves the enclosing repeat to a repetition.
    virtual void UpdatePosition(const CPrintPositionRecord& position);

    // A repeat that isn't told allRepetitions saves the current one. See CPrintBackupScope.
    virtual void SaveState(const CPrintBackupStateID& id, bool allRepetitions);
    virtual void RestoreState(const CPrintBackupStateID& id, bool keepCurrent);
    virtual void DiscardState(const CPrintBackupStateID& id);
    // Before the report is laid out anew.
    virtual void ResetStates() {}
    virtual void DiscardFormatting() {}
    virtual void MarkUnformatted();

    bool IsPlaced();
    virtual bool IsDone();
    // It is Formatted, or was before layout went back.
    bool IsPrinted();
    virtual bool IsEmpty() { return false; }
    // The page is laid out, and an object on it asks whether this one IsEmpty. One that only learns
    // that from its layout, and that the page didn't reach, finds it out now.
    virtual void LookAhead(CPrintOutput&) {}
    // From 1 on the first page of its repetition; -1 when that isn't known.
    int GetRelativePageNumber();
    int GetStoreFirstPage();
    // In an item block with columns; -1 when it isn't known.
    int GetStateColumn();
    // Only the parser of grids knows another answer.
    int GetColumnIndex() const { return -1; }

    // --- The print run

    virtual bool BeginPrinting(CPrintOutput&) { return true; }
    virtual void Initialize(CPrintOutput&) { RunInitPhase(); }
    virtual void EndPrinting(CPrintOutput&) {}
    // One or more of PrintStatisticStep.
    virtual void FormatChildren(CPrintOutput&, unsigned /*steps*/) {}
    virtual void SetFieldsMode(int) {}

    // --- Layout. The request has a context.

    // Lays the object out on the request's page and adds its page items. True when it took a
    // part of the free area with something new; the caller then moves on with AdvanceArea.
    virtual bool Format(CPrintFormatRequest& request);
    virtual void BeginFormat(CPrintFormatRequest&) {}
    // The step from one status to the next; answers as Format.
    virtual bool PrepareLayout(CPrintFormatRequest& request);
    // Gives the state its rectangle.
    virtual bool PlaceOnPage(CPrintOutput& output);
    virtual void ContinueFormat(CPrintOutput& output);
    // The object doesn't fit; true when it took the part of its text that does.
    virtual bool FindText(CPrintFormatRequest&) { return false; }
    // Whether a child has its turn: all before it are through.
    virtual bool AcceptsChildAt(const CPrintObject& /*child*/, CPrintOutput&) { return true; }
    // Takes what the object occupies away from the free area. force: also a null rectangle.
    virtual void AdvanceArea(CPrintOutput& output, bool force = false);
    // The page owns the item; null when none was made.
    virtual CPrintPageItem* AddToPage(CPrintFormatRequest& request);
    virtual std::unique_ptr<CPrintRenderData> CreateRenderData(CPrintFormatRequest& request);
    // Leaves an item that isn't painted on the page when the object isn't complete.
    virtual bool ForcePlace(CPrintFormatRequest& request, bool doneAnswer);
    // It needs no further page. doneAnswer is what counts for an object that is past printing.
    virtual bool IsFormatComplete(CPrintOutput& output, bool doneAnswer);
    virtual bool IsFinished(CPrintOutput& output);
    // It has nothing left to print.
    virtual bool IsConditionMet(CPrintOutput& output);
    virtual QSize GetContentSize(CPrintOutput&) { return {0, 0}; }
    // Of the page or cell that is being laid out. Only for an object below a root.
    CPrintPageContent& GetPageContent();

    // --- Geometry

    // OfContext means pixels.
    virtual QRect GetStateRect(const CPrintOutput& output, MeasureUnit unit = MeasureUnit::Pixels);
    bool SetStateRect(const QRect& rect, MeasureUnit unit, const CPrintOutput& output);
    // Where it is painted: the render data's rectangle moved to the output's origin. Without
    // render data, the state's.
    QRect GetPrintRect(const CPrintOutput& output, const CPrintRenderData* data = nullptr);
    // The margins, as the edges of a rectangle and as distances in pixels.
    QRect GetDeviceRect(const CPrintOutput& output, MeasureUnit unit = MeasureUnit::Pixels) const;
    QMargins GetDeviceMargins(const CPrintOutput& output) const;
    // Moves the state's rectangle by the margins, or to the far edge of page or parent.
    void PositionInParent(const CPrintOutput& output, CPrintObjectState& state);

    // --- Painting

    // What a page calls for each of its items.
    virtual void PreparePage(CPrintOutput& output, const CPrintPageItem& item) { Paint(output, &item); }
    // Here: background, borders and shadow. Without an item the state's rectangle counts.
    virtual void Paint(CPrintOutput& output, const CPrintPageItem* item);
    // Paints from the state, without a page.
    virtual void PrintObject(CPrintOutput& output);
    // Either may be null. Aligns the cursor's paragraph and breaks the lines at the rectangle.
    void LayoutTextDocument(QTextCursor* cursor, QTextDocument* document, const CPrintOutput& output, const QRect& rect) const;

    // --- Conditions and links

    CExpression* GetCondition() const { return m_condition.get(); }
    void SetCondition(CExpressionHolder condition) { m_condition = std::move(condition); }
    ConditionResult EvaluateCondition();
    bool ConditionHolds() { return EvaluateCondition() == ConditionResult::Holds; }

    // The object of LinkTo, PrintIfEmpty and PrintIfNonEmpty; of the same tree. The setters
    // return what was there. A link that would lead back to the object itself isn't made.
    CPrintObject* GetConditionSource() const { return m_conditionSource; }
    CPrintObject* SetConditionSource(CPrintObject* source);
    CPrintObject* SetPrintIfEmptyEntry(int index, CPrintObject* object);
    CPrintObject* SetPrintIfNonEmptyEntry(int index, CPrintObject* object);
    bool HasConditionLists() const { return !m_printIfEmpty.empty() || !m_printIfNonEmpty.empty(); }

    // It prints where its source begins, and that is on one page only.
    bool IsLinkedToStart();
    // For an object that repeats and lies on this page: its link or its condition keeps it off the next.
    bool IsGoneFromNextPage(RepetitionStart start);

    // By status, source and lists. The second lays the listed objects out on trial.
    bool IsPrintable(CPrintOutput& output);
    bool IsPrintableFor(CPrintFormatRequest& request);
    bool IsEmptyAfterTrial(const CPrintObject& asker, CPrintFormatRequest& request);
    // Shows or hides the item as the conditions now stand. False when that moves other objects.
    bool UpdateConditionState(CPrintFormatRequest& request, CPrintPageItem& item);
    // That for the object's items on the request's page.
    bool UpdatePageItemConditions(CPrintFormatRequest& request);

    // Tells the ancestor, which may be null, that the dependent has to follow the source.
    static void AddRelatedObjects(CPrintObject* ancestor, CPrintObject& dependent, CPrintObject& source);
    // A collection owns the relation. From then on the object knows its page items.
    void RegisterRelation(const CPrintRelatedObject&) { m_hasRelations = true; }
    // The root holds a relation by which the object depends on another.
    bool IsRootRelationTrue();
    // For the page, when it links and unlinks an item.
    void AddPageItemRef(CPrintPageItem* item);
    void RemovePageItemRef(CPrintPageItem* item);
    const std::vector<CPrintPageItem*>& GetPageItems() const { return m_pageItems; }

    // --- Variables and phases

    void AddVariable(const QCString& name) { m_variables.Add(name); }
    // Here or in a parent; null when there is none. A new CExpressionCopy, or a new
    // CExpressionArrayCopy to which the caller adds the indices.
    CExpressionHolder FindVariable(const QString& name, bool asArray);
    CExpressionMap* FindArrayVariable(const QString& name);
    // Of the object and all below it.
    void TakeVariableSnapshot(CPrintVariableSnapshot& snapshot, bool withAncestors) const;

    // Bits of PrintPhase.
    void AddPhaseExpression(CExpressionHolder expression, unsigned phases);
    bool HasPhaseExpressions(unsigned phases) const;
    void ExecutePhaseExpressions(unsigned phases);
    void RunInitPhase() { ExecutePhaseExpressions(PrintPhase::Init); }

    // --- What repeats, grids and cells answer

    // Gathers the repetitions or the rows, unless that was done.
    virtual void RunInitLoopOnce(CPrintOutput*) {}
    // The repeat that starts a new document with each repetition.
    virtual CPrintObject* FindActiveRepeat() { return nullptr; }
    virtual bool HasActiveRepeat() const { return false; }
    // Of the document that the current repetition starts.
    virtual QCString GetDisplayName() { return {}; }
    // True once for a repetition that starts a document.
    virtual bool IsRepeatMember(CPrintOutput&) { return false; }
    // Moves to the first repetition of the page; false when there is none.
    virtual bool AcceptsRepeat(CPrintOutput&) { return true; }
    // The condition of a repetition, or of one axis of a cell: whether it holds, compiling it, its text.
    virtual bool HasPart(int /*axis*/) { return true; }
    virtual void ResetPart(int /*axis*/) {}
    virtual QCString GetPartText(int /*axis*/) const { return {}; }
    // A walk that makes each repetition the current one; null for what has none.
    virtual std::unique_ptr<CPrintCollectionEnumParam> GetItemEnumerator(int count);
    // Whether the current repetition is the first, or the last.
    virtual bool IsFirstOccurrence() { return false; }
    virtual bool IsLastOccurrence() { return false; }

protected:
    // What PrepareLayout does once the state is prepared.
    bool LayoutObject(CPrintFormatRequest& request, CPrintObjectState& state);
    // What Paint does, with any attributes.
    void PaintFrame(CPrintAttributes& attributes, CPrintOutput& output, const CPrintPageItem* item);
    // Adds an item that isn't painted, to tell that the object goes on on the next page.
    void AddForcedItem(CPrintFormatRequest& request);
    // Holds the place of an object that isn't printed, in case a relation decides otherwise.
    void AddHiddenItem(CPrintFormatRequest& request);
    // Whether condition, source and lists let the object print on the request's page.
    bool ShouldPrint(CPrintFormatRequest& request, const CPrintObjectState& state);
    bool DependsOnOthers() const { return m_conditionSource || HasConditionLists(); }

private:
    friend class CPrintCollection;

    using CPrintObjectsBase = std::vector<CPrintObject*>;
    struct PhaseExpression
    {
        CExpressionHolder expression;
        unsigned phases;
    };

    void LayoutStep(CPrintFormatRequest& request, CPrintObjectState& state);
    void RecheckFormatted(CPrintFormatRequest& request, CPrintObjectState& state);
    bool FitsInArea(const QRect& rect, const CPrintOutput& output) const;
    void MoveToNextPage(CPrintFormatRequest& request, CPrintObjectState& state);
    // It is printed on page after page.
    bool Repeats() const { return HasExtent(PrintExtent::RepeatIfAny) || m_conditionSource; }

    CPrintObject* SetListEntry(CPrintObjectsBase& list, int index, CPrintObject* object);
    // On trial when there is a request.
    bool AnyListedNonEmpty(const CPrintObjectsBase& list, CPrintFormatRequest* request);
    bool ListsAllow(CPrintFormatRequest* request);
    bool FollowsSource();
    bool ConditionHoldsOnNextPage(RepetitionStart start);
    bool SourceAllows(CPrintOutput& output, CPrintFormatRequest* request);
    bool DecidePrintable(CPrintOutput& output, CPrintFormatRequest* request);
    void SaveVariablesBelow(CPrintVariableSnapshot& snapshot) const;
    CPrintObjectVariable* FindDeclaredVariable(const QString& name);

    CPrintObject* m_parent;
    CPrintObjects* m_root = nullptr;
    int m_stateIndex = NoStateIndex;

    QCString m_name;
    QCString m_kindWord;
    int m_lineNumber = -1;
    CLanguageLocale m_language;
    unsigned m_alignFlags = 0;
    unsigned m_extentFlags = 0;
    CDimensionalRect m_definitionRect;
    CDimensionalRect m_margins;
    std::unique_ptr<CPrintAttributes> m_attributes;

    CExpressionHolder m_condition;
    CPrintObject* m_conditionSource = nullptr;
    // Null where the definition named no object.
    CPrintObjectsBase m_printIfNonEmpty;
    CPrintObjectsBase m_printIfEmpty;
    // While another object is asked on this one's behalf: a definition can make that a circle.
    bool m_isAskingOthers = false;
    bool m_hasRelations = false;
    std::vector<CPrintPageItem*> m_pageItems;

    CPrintObjectVariables m_variables;
    std::vector<PhaseExpression> m_phaseExpressions;
};

// Draws a laid-out document at the corner of the render data's rectangle; nothing for null.
void PaintTextDocument(QTextDocument* document, const CPrintOutput& output, const CPrintRenderData* data);
// Lets the GUI thread's events through during a long wait. Nothing on other threads.
void ProcessPrintEvents();
