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

// The result of an object's PrintIf. A missing condition counts as Holds, a condition without a value as Fails.
enum class ConditionResult { Holds, Fails, NotBoolean };

// When a condition is tried for the next page, this says whether a repetition that began on this page is assumed to
// stay here or to move to the next page as a whole.
enum class RepetitionStart { Stays, NextPage };

// An element of a report. The objects form a tree below CPrintObjects, in which a collection owns its children. One
// object is laid out for many pages and repetitions, so it keeps no layout itself: its progress lies in a state, and
// what painting needs lies in the render data of its page items. See docs/report-engine.md.
//
// Objects are made, configured, painted and freed on the GUI thread and laid out on the formatter's thread, never on
// both at once. Without a parent, a state store or a state, an operation does nothing and returns false, null or a null
// rectangle; no error is reported.
class CPrintObject : public CExpressionTypedRoot
{
public:
    static constexpr int NoStateIndex = -1;

    // The parent is null for the root. It becomes the owner when the object is passed to its AddChild.
    explicit CPrintObject(CPrintObject* parent);
    ~CPrintObject() override;
    Q_DISABLE_COPY(CPrintObject)

    // --- What it is

    virtual PrintObjectType GetObjectType() const { return PrintObjectType::Object; }
    virtual bool IsObjectType(PrintObjectType type) const { return type == GetObjectType(); }
    virtual bool IsCollection() const { return false; }
    // True for the kinds that count as a report's content, such as texts, shapes and tables.
    virtual bool IsContentObject() const { return false; }
    // True for Code, If and Else and for everything inside them; these objects make no page items.
    virtual bool IsNonPrinting() const { return m_parent && m_parent->IsNonPrinting(); }
    virtual bool IsDataDependent() const { return false; }
    virtual bool CanPrint() const { return true; }
    // Returns the bits of PrintAggregate: the calls that this object, or those below it, want to receive.
    virtual unsigned GetAggregateFlags(AggregateOf) { return 0; }

    // --- The tree

    CPrintObject* GetParent() const { return m_parent; }
    // The object itself if it is a collection, else the nearest collection above it.
    virtual CPrintCollection* GetCollection() { return m_parent ? m_parent->GetCollection() : nullptr; }
    // The root of the report; null when the object isn't below one.
    CPrintObjects* GetPrintObjects();
    virtual CPrintDocumentFile* GetDocumentContext() const
    {
        return m_parent ? m_parent->GetDocumentContext() : nullptr;
    }
    // The nearest object that is, or contains, both this object and the other; null when there is none.
    CPrintObject* FindCommonAncestor(const CPrintObject* other);
    // The innermost repeat or table cell around the object; null when there is none.
    const CPrintObject* FindRepeatOrCell() const;
    // A cell lays its objects out by itself, so they don't count as part of a repetition around the table.
    bool IsInRepetition() const;
    // Finds the data source that provides items of this kind, starting here and going up the tree.
    virtual CPrintFoundData FindData(int kind, const CPrintParentInfo& query);

    // --- What the definition says

    // The property Name, by which links, joins and expressions refer to the object.
    const QCString& GetObjectName() const { return m_name; }
    void SetObjectName(const QCString& name) { m_name = name; }
    // The word that declared the object in the definition, such as "Edit" or "Repeat".
    const QCString& GetKindWord() const { return m_kindWord; }
    void SetKindWord(const QCString& word) { m_kindWord = word; }
    int GetLineNumber() const { return m_lineNumber; }
    void SetLineNumber(int line) { m_lineNumber = line; }
    const CLanguageLocale& GetLanguage() const { return m_language; }
    void SetLanguage(const CLanguageLocale& language) { m_language = language; }

    // The bits of PrintAlign. HasAlign and HasExtent are true when any bit of the mask is set.
    unsigned GetFlags() const { return m_alignFlags; }
    void SetFlags(unsigned flags) { m_alignFlags = flags; }
    bool HasAlign(unsigned mask) const { return m_alignFlags & mask; }
    // Bits of PrintExtent.
    unsigned GetExtentFlags() const { return m_extentFlags; }
    void SetExtentFlags(unsigned flags) { m_extentFlags = flags; }
    void SetExtentFlag(unsigned mask, bool on = true)
    {
        m_extentFlags = on ? m_extentFlags | mask : m_extentFlags & ~mask;
    }
    // Like SetExtentFlags, but keeps DoSaveState if it was set, and sets it for an object that depends on data.
    void SetPrintFlags(unsigned flags);
    bool HasExtent(unsigned mask) const { return m_extentFlags & mask; }
    bool TakesRoom() const { return HasExtent(PrintExtent::TakesRoom); }

    const CDimensionalRect& GetDefinitionRect() const { return m_definitionRect; }
    // Both also reset the state's rectangle, which becomes null unless the output has a painter or a device.
    void SetDefinitionRect(const CDimensionalRect& rect, const CPrintOutput* output = nullptr);
    void SetRectInUnit(const QRect& rect, MeasureUnit unit, const CPrintOutput* output);
    // The property Margin. Only the four distances are kept, not the flags of the rectangle.
    const CDimensionalRect& GetMargins() const { return m_margins; }
    void SetMargins(const CDimensionalRect& margins) { m_margins.SetValuesFrom(margins); }
    CPrintAttributes& GetAttributes() { return *m_attributes; }
    const CPrintAttributes& GetAttributes() const { return *m_attributes; }

    // --- States

    // Reserves a place for a child's state in the state stores. Returns NoStateIndex when no ancestor has stores.
    virtual int AllocateStateIndex() { return m_parent ? m_parent->AllocateStateIndex() : NoStateIndex; }
    // Called when the object joins its parent. It reserves the object's state index, unless it has one already.
    virtual void OnAttached();
    // The store that holds the children's states; null in a repeat that has no current repetition.
    virtual CPrintBaseParam* GetStateStore() { return GetParentStateStore(); }
    // The store that holds this object's own state.
    CPrintBaseParam* GetParentStateStore() const { return m_parent ? m_parent->GetStateStore() : nullptr; }
    virtual std::unique_ptr<CPrintObjectState> CreateState();
    // The object's state in the current repetition, as CreateState made it; null without a store or a state index.
    CPrintObjectState* GetState(bool create = true);
    // Makes a repetition the current one. Any object but a repeat passes this up the tree if the record says so.
    virtual void UpdatePosition(const CPrintPositionRecord& position);

    // CPrintBackupScope calls these three. Without allRepetitions a repeat saves only its current repetition.
    virtual void SaveState(const CPrintBackupStateID& id, bool allRepetitions);
    virtual void RestoreState(const CPrintBackupStateID& id, bool keepCurrent);
    virtual void DiscardState(const CPrintBackupStateID& id);
    // These three forget the layout so far, before the report is laid out again from its first page.
    virtual void ResetStates() {}
    virtual void DiscardFormatting() {}
    virtual void MarkUnformatted();

    bool IsPlaced();
    virtual bool IsDone();
    // True when the status is Formatted, or was so before the layout last went back.
    bool IsPrinted();
    virtual bool IsEmpty() { return false; }
    // Called after a page is laid out, when an object on it asks whether this one is empty. An object that would only
    // learn that from its own layout, and that the page didn't reach, finds it out now.
    virtual void LookAhead(CPrintOutput&) {}
    // The number of the object's page, counted from 1 on the first page of its repetition; -1 when that isn't known.
    int GetRelativePageNumber();
    int GetStoreFirstPage();
    // The column of the enclosing item block in which the object was placed, from 0; -1 when it isn't known.
    int GetStateColumn();
    // The value of ".ColumnIndex" in expressions. No kind of object has such an index; tables offer Grid.Column.
    int GetColumnIndex() const { return -1; }

    // --- The print run

    virtual bool BeginPrinting(CPrintOutput&) { return true; }
    virtual void Initialize(CPrintOutput&) { RunInitPhase(); }
    virtual void EndPrinting(CPrintOutput&) {}
    // Passes one or more steps of PrintStatisticStep down the tree. Despite its name it lays nothing out.
    virtual void FormatChildren(CPrintOutput&, unsigned /*steps*/) {}
    virtual void SetFieldsMode(int) {}

    // --- Layout. A request must have a context.

    // Lays the object out on the request's page and adds its page items. Returns true when it took room with something
    // that no earlier page had. Whatever the result, the caller then calls AdvanceArea.
    virtual bool Format(CPrintFormatRequest& request);
    virtual void BeginFormat(CPrintFormatRequest&) {}
    // Moves the state to its next status without adding page items. Returns what Format returns.
    virtual bool PrepareLayout(CPrintFormatRequest& request);
    // Computes the state's rectangle within the free area; false when the object gets no place.
    virtual bool PlaceOnPage(CPrintOutput& output);
    virtual void ContinueFormat(CPrintOutput& output);
    // Called when the object doesn't fit. Returns true when a text object has split its text to stay on the page.
    virtual bool FindText(CPrintFormatRequest&) { return false; }
    // True when the child may be laid out because all children before it are complete.
    virtual bool AcceptsChildAt(const CPrintObject& /*child*/, CPrintOutput&) { return true; }
    // Takes the room that the object occupies away from the free area. With force, a null rectangle counts too.
    virtual void AdvanceArea(CPrintOutput& output, bool force = false);
    // Adds a page item for the object. The page owns the item; the result is null when none was made.
    virtual CPrintPageItem* AddToPage(CPrintFormatRequest& request);
    virtual std::unique_ptr<CPrintRenderData> CreateRenderData(CPrintFormatRequest& request);
    // If the object isn't complete, marks that on the page with an item that isn't painted, and returns true.
    virtual bool ForcePlace(CPrintFormatRequest& request, bool doneAnswer);
    // True when the object needs no further page. An object that is Finished, Skipped or Hidden returns doneAnswer.
    virtual bool IsFormatComplete(CPrintOutput& output, bool doneAnswer);
    // Called for an object that finds the page full before its turn. Decides whether the object comes on the next page
    // for that, even if it asks for no page by itself, and notes the answer as MovedToNextPage.
    virtual void MissPage(CPrintFormatRequest& request);
    // True when the last page that was full has moved the object to the next one, where it is new.
    bool WasMoved();
    // True when the object has nothing left to print: it asks for no further page, and it wasn't moved to one.
    bool IsThrough(CPrintOutput& output);
    // True when the object would show nothing in its place.
    virtual bool IsBlank() { return false; }
    // True when the object neither takes room nor shows anything.
    bool IsBlankLabel() { return !HasExtent(PrintExtent::AnyEdge | PrintExtent::UpdateCursor) && IsBlank(); }
    // Despite its name, true on the page where the object begins. An object that is linked to the start of this one
    // prints only there. A block counts as beginning on each of its pages.
    virtual bool IsFinished(CPrintOutput& output);
    // True when the object has nothing left to print. Despite its name it doesn't evaluate the condition.
    virtual bool IsConditionMet(CPrintOutput& output);
    virtual QSize GetContentSize(CPrintOutput&) { return {0, 0}; }
    // The record of what lies on the page, or in the cell, that is being laid out. The object must be below a root.
    CPrintPageContent& GetPageContent();

    // --- Geometry

    // The state's rectangle in the given unit; MeasureUnit::OfContext means pixels.
    virtual QRect GetStateRect(const CPrintOutput& output, MeasureUnit unit = MeasureUnit::Pixels);
    bool SetStateRect(const QRect& rect, MeasureUnit unit, const CPrintOutput& output);
    // The rectangle to paint in: that of the render data, moved by the output's origin, or else that of the state.
    QRect GetPrintRect(const CPrintOutput& output, const CPrintRenderData* data = nullptr);
    // Both convert the margins: GetDeviceRect into the four edges of a rectangle, GetDeviceMargins into pixels.
    QRect GetDeviceRect(const CPrintOutput& output, MeasureUnit unit = MeasureUnit::Pixels) const;
    QMargins GetDeviceMargins(const CPrintOutput& output) const;
    // True when a rectangle that ends above the foot of the page begins too low to have any height.
    bool LacksHeight(const QRect& rect) const;
    // Moves the state's rectangle by the margins, or to the far edge of page or parent.
    void PositionInParent(const CPrintOutput& output, CPrintObjectState& state);

    // --- Painting

    // A page calls this for each of its items when it is painted.
    virtual void PreparePage(CPrintOutput& output, const CPrintPageItem& item) { Paint(output, &item); }
    // The base class paints background, borders and shadow. Without an item it paints in the state's rectangle.
    virtual void Paint(CPrintOutput& output, const CPrintPageItem* item);
    // Paints the object directly from its state, without a page item.
    virtual void PrintObject(CPrintOutput& output);
    // Aligns the cursor's paragraph and wraps the document at the rectangle's width. Cursor and document may be null.
    void LayoutTextDocument(QTextCursor* cursor, QTextDocument* document, const CPrintOutput& output,
        const QRect& rect) const;

    // --- Conditions and links

    CExpression* GetCondition() const { return m_condition.get(); }
    void SetCondition(CExpressionHolder condition) { m_condition = std::move(condition); }
    ConditionResult EvaluateCondition();
    bool ConditionHolds() { return EvaluateCondition() == ConditionResult::Holds; }
    // The functions with a memory answer the condition anew when it is next asked.
    void ForgetAskedCondition();

    // The condition source is the object that LinkTo names; the list entries are those that PrintIfEmpty and
    // PrintIfNonEmpty name. All belong to the same tree. The setters return the previous object. A link that would lead
    // back to this object is refused.
    CPrintObject* GetConditionSource() const { return m_conditionSource; }
    CPrintObject* SetConditionSource(CPrintObject* source);
    CPrintObject* SetPrintIfEmptyEntry(int index, CPrintObject* object);
    CPrintObject* SetPrintIfNonEmptyEntry(int index, CPrintObject* object);
    bool HasConditionLists() const { return !m_printIfEmpty.empty() || !m_printIfNonEmpty.empty(); }

    // True when the object prints only on the one page where its condition source begins.
    bool IsLinkedToStart();
    // For a heading on this page: true when its link or its condition will keep it off the next page.
    bool IsGoneFromNextPage(RepetitionStart start);

    // Both decide from the status, the condition source and the PrintIf lists whether the object is to be painted.
    // IsPrintableFor may lay the listed objects out on trial to learn whether they are empty.
    bool IsPrintable(CPrintOutput& output);
    bool IsPrintableFor(CPrintFormatRequest& request);
    bool IsEmptyAfterTrial(const CPrintObject& asker, CPrintFormatRequest& request);
    // Shows or hides the item according to the conditions as they now stand. Returns false when that changes the room
    // that is taken, so that the page must be laid out again.
    bool UpdateConditionState(CPrintFormatRequest& request, CPrintPageItem& item);
    // Calls UpdateConditionState for each of the object's items on the request's page; false when any call is.
    bool UpdatePageItemConditions(CPrintFormatRequest& request);

    // Notes in the ancestor's collection that `dependent` depends on `source`. Does nothing for a null ancestor.
    static void AddRelatedObjects(CPrintObject* ancestor, CPrintObject& dependent, CPrintObject& source);
    // Notes that a relation concerns this object, which from then on keeps a list of its page items.
    void RegisterRelation(const CPrintRelatedObject& relation);
    // Notes that the condition reads another object, so that its answer may change when that one is laid out.
    void SetConditionReadsOthers() { m_conditionReadsOthers = true; }
    // True when the root holds a relation by which this object depends on another.
    bool IsRootRelationTrue();
    // A page item calls these when it is attached to the object and when it is detached.
    void AddPageItemRef(CPrintPageItem* item);
    void RemovePageItemRef(CPrintPageItem* item);
    const std::vector<CPrintPageItem*>& GetPageItems() const { return m_pageItems; }

    // --- Variables and phases

    void AddVariable(const QCString& name) { m_variables.Add(name); }
    // True when this object or an ancestor has the variable.
    bool HasVariable(const QString& name) { return FindDeclaredVariable(name) != nullptr; }
    // Returns a new expression that reads the variable of this object or of an ancestor; null when there is none. With
    // asArray it is a CExpressionArrayCopy, to which the caller adds the indices.
    CExpressionHolder FindVariable(const QString& name, bool asArray);
    CExpressionMap* FindArrayVariable(const QString& name);
    // Adds the values of the variables of this object and of all objects below it to the snapshot.
    void TakeVariableSnapshot(CPrintVariableSnapshot& snapshot, bool withAncestors) const;

    // The phases are bits of PrintPhase.
    void AddPhaseExpression(CExpressionHolder expression, unsigned phases);
    bool HasPhaseExpressions(unsigned phases) const;
    void ExecutePhaseExpressions(unsigned phases);
    void RunInitPhase() { ExecutePhaseExpressions(PrintPhase::Init); }

    // --- Overridden by repeats, grids and cells

    // Gathers the repetitions from the data source, unless that has been done.
    virtual void RunInitLoopOnce(CPrintOutput*) {}
    // Finds the repeat, here or below, that starts a new document with each repetition; null when there is none.
    virtual CPrintObject* FindActiveRepeat() { return nullptr; }
    virtual bool HasActiveRepeat() const { return false; }
    // The name of the document that the current repetition starts.
    virtual QCString GetDisplayName() { return {}; }
    // True when the current repetition starts a new document; asking again for the same repetition gives false.
    virtual bool IsRepeatMember(CPrintOutput&) { return false; }
    // Makes the first repetition on the page the current one; false when the page has none.
    virtual bool AcceptsRepeat(CPrintOutput&) { return true; }
    // The "part" is the condition that filters the repetitions, or the rows or columns of a cell. HasPart evaluates it,
    // ResetPart compiles it and GetPartText returns its text.
    virtual bool HasPart(int /*axis*/) { return true; }
    virtual void ResetPart(int /*axis*/) {}
    virtual QCString GetPartText(int /*axis*/) const { return {}; }
    // Returns an enumerator that makes each repetition the current one in turn; null for an object without any.
    virtual std::unique_ptr<CPrintCollectionEnumParam> GetItemEnumerator(int count);
    // These tell whether the current repetition is the first one, or the last one.
    virtual bool IsFirstOccurrence() { return false; }
    virtual bool IsLastOccurrence() { return false; }

protected:
    // The part of PrepareLayout that follows the preparation of the state.
    bool LayoutObject(CPrintFormatRequest& request, CPrintObjectState& state);
    // Paints background, borders and shadow as Paint does, but from the given attributes.
    void PaintFrame(CPrintAttributes& attributes, CPrintOutput& output, const CPrintPageItem* item);
    // Adds an item that isn't painted, to tell that the object goes on on the next page.
    void AddForcedItem(CPrintFormatRequest& request);
    // Adds an invisible item for an object that isn't printed, so that a relation can still decide to show it.
    void AddHiddenItem(CPrintFormatRequest& request);
    // True when the condition, the condition source and the PrintIf lists let the object print on this page. Plain
    // objects, blocks, repeats and grids all ask this before they begin; what a refusal means differs by kind.
    bool ShouldPrint(CPrintFormatRequest& request, const CPrintObjectState& state);
    // True when the object would print something if it were placed on this page. Asking leaves no trace.
    bool WouldShow();
    // For a full page: true when a break has ended it, or when it holds something that the next page will not.
    bool HasNextPageMoreRoom(const CPrintFormatRequest& request);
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
    bool MayFollowFullPage() const;
    bool IsHeadingOfOthers() const;
    // True for an object outside all blocks and repeats that comes only on the pages that others ask for.
    bool OnlyComesAlong() const;
    // True for an object that may be printed on more than one page.
    bool Repeats() const { return HasExtent(PrintExtent::RepeatIfAny) || m_conditionSource; }

    void BeginAsking(CPrintObjectState& state);
    ConditionResult EvaluateConditionAnew(const CPrintObjectState* state);
    bool Decide(CPrintFormatRequest& request, const CPrintObjectState& state, bool conditionHolds);
    CPrintObject* SetListEntry(CPrintObjectsBase& list, int index, CPrintObject* object);
    // With a request, these two lay the listed objects out on trial to learn whether they are empty.
    bool AnyListedNonEmpty(const CPrintObjectsBase& list, CPrintFormatRequest* request);
    bool ListsAllow(CPrintFormatRequest* request);
    bool FollowsSource();
    bool OutlastsSource();
    void ShortenLink();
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
    // An entry is null where the definition's name matches no object.
    CPrintObjectsBase m_printIfNonEmpty;
    CPrintObjectsBase m_printIfEmpty;
    // Set while this object consults the objects that it depends on, because a definition can link them in a circle.
    bool m_isAskingOthers = false;
    bool m_hasRelations = false;
    bool m_conditionReadsOthers = false;
    // The condition reads Page.Count, which isn't known before the last page is laid out.
    bool m_isConditionLate = false;
    std::vector<CPrintPageItem*> m_pageItems;

    CPrintObjectVariables m_variables;
    std::vector<PhaseExpression> m_phaseExpressions;
};

// Draws a laid-out document at the corner of the render data's rectangle. A null document draws nothing.
void PaintTextDocument(QTextDocument* document, const CPrintOutput& output, const CPrintRenderData* data);
// Processes pending events during long work on the GUI thread; does nothing on other threads.
void ProcessPrintEvents();
