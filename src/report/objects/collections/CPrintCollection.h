#pragma once

#include "report/objects/base/CPrintObject.h"
#include "report/objects/base/CPrintRenderData.h"
#include "report/objects/collections/CPrintCollectionEnumParam.h"
#include "report/objects/collections/CPrintRelatedObject.h"

#include <array>
#include <limits>
#include <optional>

class CPrintDataParam;
class CPrintFormatScope;

// A print object that owns other objects. This class doesn't lay its children out: each subclass does that in its own
// way, with the helpers for relations, placing and running text that are offered here.
class CPrintCollection : public CPrintObject
{
public:
    using Children = std::vector<std::unique_ptr<CPrintObject>>;
    static constexpr int NoDataIndex = std::numeric_limits<int>::min();

    explicit CPrintCollection(CPrintObject* parent);
    ~CPrintCollection() override;

    // Both take ownership of the child, make this collection its parent and call its OnAttached.
    template<class Object> Object& AddChild(std::unique_ptr<Object> child)
    {
        return static_cast<Object&>(InsertChild(GetChildCount(), std::move(child)));
    }
    CPrintObject& InsertChild(int index, std::unique_ptr<CPrintObject> child);
    const Children& GetChildren() const { return m_children; }
    int GetChildCount() const { return static_cast<int>(m_children.size()); }
    // True when any child is a content object. The answer of the first call is kept.
    bool HasContentChild() const;

    // The child cursor tells how far the last walk over the children or repetitions has come. GetPathText joins the
    // cursors of all collections from the root down to this one, as in "2.3".
    int GetChildCursor() const { return m_childCursor; }
    void SetChildCursor(int position) { m_childCursor = position; }
    QCString GetPathText() const;

    PrintObjectType GetObjectType() const override { return PrintObjectType::Collection; }
    bool IsObjectType(PrintObjectType type) const override
    {
        return type == PrintObjectType::Collection || type == GetObjectType();
    }
    bool IsCollection() const override { return true; }
    CPrintCollection* GetCollection() override { return this; }
    unsigned GetAggregateFlags(AggregateOf whom) override;
    void SaveState(const CPrintBackupStateID& id, bool allRepetitions) override;
    void RestoreState(const CPrintBackupStateID& id, bool keepCurrent) override;
    void DiscardState(const CPrintBackupStateID& id) override;
    void ResetStates() override;
    void DiscardFormatting() override;
    void Initialize(CPrintOutput& output) override;
    void PrintObject(CPrintOutput& output) override;
    CPrintObject* FindActiveRepeat() override;
    bool HasActiveRepeat() const override;

    // --- Repetitions; a cell has them on two axes

    // True when the condition that filters the repetitions reads their index.
    virtual bool HasOwnText() { return false; }
    virtual int GetDataIndex(int /*axis*/) { return NoDataIndex; }
    // A repeat overrides this to add a repetition for the item; the base class only counts it.
    virtual void CountFormattedChild(const CPrintDataParam&, int /*axis*/) { ++m_childCursor; }
    virtual void RemoveRepetition(CPrintBaseParam*) {}
    virtual std::unique_ptr<CPrintCollectionEnumParam> CreateRepetitionEnum() { return nullptr; }
    // Applies the property Join: the collection takes its data from the target, which may be null. False when it can't.
    virtual bool JoinObject(CPrintObject* /*target*/, int /*joinKind*/) { return false; }
    virtual int GetIteration(int /*axis*/) const { return m_iteration; }
    virtual void ResetIteration(int /*axis*/) { m_iteration = 0; }
    virtual void NextIteration(int /*axis*/, bool /*counted*/) { ++m_iteration; }
    virtual void SetIteration(int /*axis*/, int value) { m_iteration = value; }
    // The order of the repetitions.
    virtual CPrintSortDescriptor& GetEnumParam(int /*axis*/ = 0) { return m_sortOrder; }

    // --- Relations

    // Returns the relation that is kept: an equal one that was already there, or else the given one.
    CPrintRelatedObject& AddRelation(std::unique_ptr<CPrintRelatedObject> relation)
    {
        return m_relations.AddUnique(std::move(relation));
    }
    bool HasRelayoutRelation() const { return m_relations.AnyReports(); }
    bool IsRelationSource(const CPrintObject* object) const { return m_relations.Concerns(object); }
    // Runs the relations. Afterwards the request's RunAgain tells whether the children have to be laid out again.
    void CheckRelations(CPrintFormatRequest& request);
    // True when every relation of this collection and of those below it is ready, so that the page can be painted.
    virtual bool CheckChildrenLayout(CPrintFormatRequest& request);

    // --- Pages

    // True when no child has anything left to print.
    bool AreChildrenThrough(CPrintOutput& output) const;

    // --- Placing

    void SetInnerMargin(const CDimensionalRect& margin);
    void SetInnerMarginFromQRect(const QRect& edges, MeasureUnit unit, const CPrintOutput* output);
    void SetInnerMarginFromEdges(int left, int top, int right, int bottom, MeasureUnit unit,
        const CPrintOutput* output);
    QRect GetInnerMarginRect(const CPrintOutput& output, MeasureUnit unit = MeasureUnit::Pixels) const;
    // The state's rectangle inside the inner margin.
    QRect GetContentRect(const CPrintOutput& output);
    void ApplyInnerMargins(QRect& area, const CPrintOutput& output) const;
    // Gives the state its rectangle and returns the state, or null when there is none. entryArea is the free area as
    // the collection found it, and remainingArea is what the children left; textFlow says that they wrote running text.
    // In a direction where Rect gives the size, the inner margin insets the rectangle; where the content gives the
    // size, the margin lies inside the rectangle.
    CPrintObjectState* PlaceCollection(const CPrintOutput& output, const QRect& entryArea, QRect remainingArea,
        bool textFlow);

    // --- Running text. With UseParentCursor a collection writes into the text of the nearest ancestor without that
    // flag.

    bool HasRunningTextChild() const;
    // Must be called before the children are formatted.
    void StartTextFlow(const CPrintOutput&) { m_textSize = {0, 0}; }
    // Called after the children. Lays out the text that the scope has gathered, on the GUI thread, and notes its size.
    void CalculateCursorPos(const CPrintOutput& output, CPrintFormatScope& scope);
    // Both are valid after PlaceCollection. The offset counts from the corner of the collection's rectangle.
    QPoint GetTextOffset() const { return m_textOffset; }
    bool DoesTextOverrun(const QRect& entryArea);
    // The cursor and the document are made on first use; they are null when no collection owns the text.
    QTextCursor* GetTextCursor();
    QTextDocument* GetTextDocument();
    // Hands the document over to the caller; null when none has been made since the last call.
    CTextDocumentPtr ReleaseTextDocument();
    // Paints the running text that the item's CPrintRenderDataCollection holds, if there is any.
    void PaintOwnText(const CPrintOutput& output, const CPrintPageItem* item) const;

protected:
    // GetAggregateFlags calls this once. An override calls the base and then adjusts the flags through AggregateWord.
    virtual void RecomputeAggregateFlags();
    unsigned& AggregateWord(AggregateOf whom) { return m_aggregateFlags[static_cast<int>(whom)]; }

private:
    class TextFlow;

    CPrintCollection* FindTextOwner();
    TextFlow& GetTextFlow();

    Children m_children;
    int m_childCursor = 0;
    int m_iteration = 0;
    bool m_aggregateFlagsAreStale = true;
    std::array<unsigned, 4> m_aggregateFlags{};
    mutable std::optional<bool> m_hasContentChild;
    CPrintSortDescriptor m_sortOrder;
    CDimensionalRect m_innerMargin;
    CPrintRelatedList m_relations;

    std::unique_ptr<TextFlow> m_textFlow;
    // The size of the running text as it was last laid out.
    QSize m_textSize{0, 0};
    QPoint m_textOffset;
};
