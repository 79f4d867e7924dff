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

// A print object that owns others. It doesn't lay them out: its kinds do, each in its own way,
// with what it offers them here.
class CPrintCollection : public CPrintObject
{
public:
    using Children = std::vector<std::unique_ptr<CPrintObject>>;
    static constexpr int NoDataIndex = std::numeric_limits<int>::min();

    explicit CPrintCollection(CPrintObject* parent);
    ~CPrintCollection() override;

    // Both become the child's parent and call its OnAttached.
    template<class Object> Object& AddChild(std::unique_ptr<Object> child)
    {
        return static_cast<Object&>(InsertChild(GetChildCount(), std::move(child)));
    }
    CPrintObject& InsertChild(int index, std::unique_ptr<CPrintObject> child);
    const Children& GetChildren() const { return m_children; }
    int GetChildCount() const { return static_cast<int>(m_children.size()); }
    // Whether a child is a content object, as it was at the first call.
    bool HasContentChild() const;

    // How far the last walk over children or repetitions has come, and that for every
    // collection from the root down: "2.3".
    int GetChildCursor() const { return m_childCursor; }
    void SetChildCursor(int position) { m_childCursor = position; }
    QCString GetPathText() const;

    PrintObjectType GetObjectType() const override { return PrintObjectType::Collection; }
    bool IsObjectType(PrintObjectType type) const override { return type == PrintObjectType::Collection || type == GetObjectType(); }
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

    // The condition of a repetition reads its index.
    virtual bool HasOwnText() { return false; }
    virtual int GetDataIndex(int /*axis*/) { return NoDataIndex; }
    // A data source offers an item as a repetition.
    virtual void CountFormattedChild(const CPrintDataParam&, int /*axis*/) { ++m_childCursor; }
    virtual void RemoveRepetition(CPrintBaseParam*) {}
    virtual std::unique_ptr<CPrintCollectionEnumParam> CreateRepetitionEnum() { return nullptr; }
    // Takes its data from the target, which may be null; false when it can't.
    virtual bool JoinObject(CPrintObject* /*target*/, int /*joinKind*/) { return false; }
    virtual int GetIteration(int /*axis*/) const { return m_iteration; }
    virtual void ResetIteration(int /*axis*/) { m_iteration = 0; }
    virtual void NextIteration(int /*axis*/, bool /*counted*/) { ++m_iteration; }
    virtual void SetIteration(int /*axis*/, int value) { m_iteration = value; }
    virtual CPrintSortDescriptor& GetEnumParam(int /*axis*/ = 0) { return m_sortOrder; }

    // --- Relations

    // Returns the one that is kept: an equal one that was there, else this one.
    CPrintRelatedObject& AddRelation(std::unique_ptr<CPrintRelatedObject> relation) { return m_relations.AddUnique(std::move(relation)); }
    bool HasRelayoutRelation() const { return m_relations.AnyReports(); }
    bool IsRelationSource(const CPrintObject* object) const { return m_relations.Concerns(object); }
    // Afterwards the request's RunAgain tells whether the children have to be laid out again.
    void CheckRelations(CPrintFormatRequest& request);
    // Whether every relation, here and below, is ready.
    virtual bool CheckChildrenLayout(CPrintFormatRequest& request);

    // --- Placing

    void SetInnerMargin(const CDimensionalRect& margin);
    void SetInnerMarginFromQRect(const QRect& edges, MeasureUnit unit, const CPrintOutput* output);
    void SetInnerMarginFromEdges(int left, int top, int right, int bottom, MeasureUnit unit, const CPrintOutput* output);
    QRect GetInnerMarginRect(const CPrintOutput& output, MeasureUnit unit = MeasureUnit::Pixels) const;
    // The state's rectangle inside the inner margin.
    QRect GetContentRect(const CPrintOutput& output);
    void ApplyInnerMargins(QRect& area, const CPrintOutput& output) const;
    // Gives the state its rectangle, from the free area before the inner margin was applied and after
    // the children. On an axis where Rect gives the size the inner margin insets the rectangle; where
    // the content gives it, the margin lies inside. textFlow: they wrote running text. Null without a state.
    CPrintObjectState* PlaceCollection(const CPrintOutput& output, const QRect& entryArea, QRect remainingArea, bool textFlow);

    // --- Running text: the own, or with UseParentCursor that of the nearest parent without

    bool HasRunningTextChild() const;
    // Before the children.
    void StartTextFlow(const CPrintOutput&) { m_textSize = {0, 0}; }
    // After them: lays out what the scope gathered, on the GUI thread, and notes where it ends.
    void CalculateCursorPos(const CPrintOutput& output, CPrintFormatScope& scope);
    // Both hold after PlaceCollection. The offset counts from the corner of the collection's rectangle.
    QPoint GetTextOffset() const { return m_textOffset; }
    bool DoesTextOverrun(const QRect& entryArea);
    // Made on first use; null when no parent keeps one.
    QTextCursor* GetTextCursor();
    QTextDocument* GetTextDocument();
    // Null when none was made since the last time.
    CTextDocumentPtr ReleaseTextDocument();
    // The text in the item's render data, which is a CPrintRenderDataCollection.
    void PaintOwnText(const CPrintOutput& output, const CPrintPageItem* item) const;

protected:
    // Called when GetAggregateFlags finds them out of date; an override changes the words afterwards.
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
    // Of the running text as it was laid out last.
    QSize m_textSize{0, 0};
    QPoint m_textOffset;
};
