#include "report/objects/collections/CPrintCollection.h"

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/base/PrintGeometry.h"
#include "report/output/desktop/RunOnGuiThread.h"
#include "report/output/pages/CPrintLayoutArea.h"
#include "report/output/pages/CPrintPageItem.h"

#include <QTextCursor>
#include <QTextDocument>

#include <algorithm>

namespace {

// A stretch along one axis, counted from the start of an area. The end is excluded.
struct Span
{
    int begin = 0;
    int end = 0;

    int Length() const { return end - begin; }
};

// Computes a collection's position and size along one axis, after its children have been laid out.
struct Axis
{
    int areaLength;
    // The inner margin at the near and at the far edge.
    int before;
    int after;
    // What the children left over.
    Span remaining;
    Span defined;
    bool canShrink;
    bool canGrow;
    // When the size follows the content, the rectangle still begins where the definition says.
    bool keepsDefinedBegin;

    // The part that the children took, from the near edge or from the far one, with the inner
    // margin around it.
    Span GetUsed() const
    {
        const bool tookNear = remaining.begin > before;
        const bool tookFar = remaining.end < areaLength - after;
        if (!tookNear && !tookFar)
            return {};
        return {tookNear ? 0 : remaining.end - before, tookFar ? areaLength : remaining.begin + after};
    }

    bool FollowsContent() const
    {
        const int used = GetUsed().Length();
        return used != 0 && ((canShrink && used < defined.Length()) || (canGrow && used > defined.Length()));
    }

    // True when the definition gives the size, so that the inner margin insets the rectangle.
    bool IsInset() const { return defined.Length() != 0 && !FollowsContent(); }

    Span GetExtent() const
    {
        Span extent = GetUsed();
        if (IsInset())
            extent = {defined.begin + before, defined.end - after};
        else if (extent.Length() == 0)
            extent = defined;
        else if (keepsDefinedBegin && FollowsContent())
            extent.begin += defined.begin;
        return {extent.begin, std::max(extent.begin, extent.end)};
    }
};

} // namespace

// The running text of a collection. It is made and changed on the GUI thread.
class CPrintCollection::TextFlow
{
public:
    CTextDocumentPtr document{new QTextDocument};
    QTextCursor cursor{document.get()};
};

CPrintCollection::CPrintCollection(CPrintObject* parent) : CPrintObject(parent) {}

CPrintCollection::~CPrintCollection() = default;

CPrintObject& CPrintCollection::InsertChild(int index, std::unique_ptr<CPrintObject> child)
{
    child->m_parent = this;
    child->OnAttached();
    return **m_children.insert(m_children.begin() + std::clamp(index, 0, GetChildCount()), std::move(child));
}

bool CPrintCollection::HasContentChild() const
{
    if (!m_hasContentChild)
        m_hasContentChild = std::any_of(m_children.begin(), m_children.end(),
            [](const auto& child) { return child->IsContentObject(); });
    return *m_hasContentChild;
}

QCString CPrintCollection::GetPathText() const
{
    const QString own = QString::number(m_childCursor);
    if (!GetParent() || !GetParent()->IsCollection())
        return own;
    return QString(GetParent()->GetCollection()->GetPathText() + '.' + own);
}

unsigned CPrintCollection::GetAggregateFlags(AggregateOf whom)
{
    if (m_aggregateFlagsAreStale)
        RecomputeAggregateFlags();
    return AggregateWord(whom);
}

void CPrintCollection::RecomputeAggregateFlags()
{
    m_aggregateFlagsAreStale = false;
    m_aggregateFlags = {};
    m_childCursor = 0;
    for (const auto& child : m_children) {
        ++m_childCursor;
        AggregateWord(AggregateOf::Children) |= child->GetAggregateFlags(AggregateOf::Self);
        AggregateWord(AggregateOf::Grandchildren) |=
            child->GetAggregateFlags(AggregateOf::Children) | child->GetAggregateFlags(AggregateOf::Grandchildren);
    }
    AggregateWord(AggregateOf::Descendants) =
        AggregateWord(AggregateOf::Children) | AggregateWord(AggregateOf::Grandchildren);
}

void CPrintCollection::SaveState(const CPrintBackupStateID& id, bool)
{
    for (const auto& child : m_children)
        child->SaveState(id, true);
    CPrintObject::SaveState(id, true);
}

void CPrintCollection::RestoreState(const CPrintBackupStateID& id, bool keepCurrent)
{
    for (const auto& child : m_children)
        child->RestoreState(id, keepCurrent);
    CPrintObject::RestoreState(id, keepCurrent);
}

void CPrintCollection::DiscardState(const CPrintBackupStateID& id)
{
    for (const auto& child : m_children)
        child->DiscardState(id);
    CPrintObject::DiscardState(id);
}

void CPrintCollection::ResetStates()
{
    for (const auto& child : m_children)
        child->ResetStates();
}

void CPrintCollection::DiscardFormatting()
{
    for (const auto& child : m_children)
        child->DiscardFormatting();
}

void CPrintCollection::Initialize(CPrintOutput& output)
{
    RunInitPhase();
    m_childCursor = 0;
    for (const auto& child : m_children) {
        ++m_childCursor;
        child->Initialize(output);
    }
}

CPrintObject* CPrintCollection::FindActiveRepeat()
{
    m_childCursor = 0;
    for (const auto& child : m_children) {
        ++m_childCursor;
        if (CPrintObject* repeat = child->FindActiveRepeat())
            return repeat;
    }
    return nullptr;
}

bool CPrintCollection::HasActiveRepeat() const
{
    return std::any_of(m_children.begin(), m_children.end(),
        [](const auto& child) { return child->HasActiveRepeat(); });
}

void CPrintCollection::PrintObject(CPrintOutput& output)
{
    if (!output.area)
        return;
    CPrintObject::PrintObject(output);

    QRect& free = output.area->freeRect;
    const QMargins margins = GetDeviceMargins(output);
    const QRect rect = GetStateRect(output);
    free.adjust(margins.left(), margins.top(), 0, 0);
    if (HasAlign(PrintAlign::BottomOfPage))
        free.setTop(BottomEdge(free) - margins.bottom() - BottomEdge(rect));
    if (HasAlign(PrintAlign::RightOfPage))
        free.setLeft(RightEdge(free) - margins.right() - RightEdge(rect));
    ApplyInnerMargins(free, output);
}

void CPrintCollection::CheckRelations(CPrintFormatRequest& request)
{
    request.SetFlag(CPrintFormatRequest::RunAgain, false);
    m_relations.RunAll(request);
}

bool CPrintCollection::CheckChildrenLayout(CPrintFormatRequest& request)
{
    const bool allReady = m_relations.AreAllReady(request, *this);
    const auto isReady = [&](const auto& child) {
        return !child->IsCollection() || child->GetCollection()->CheckChildrenLayout(request);
    };
    return std::all_of(m_children.begin(), m_children.end(), isReady) && allReady;
}

bool CPrintCollection::AreChildrenThrough(CPrintOutput& output) const
{
    return std::all_of(m_children.begin(), m_children.end(),
        [&](const auto& child) { return child->IsThrough(output); });
}

void CPrintCollection::SetInnerMargin(const CDimensionalRect& margin)
{
    m_innerMargin = margin;
    if (margin.IsUnset())
        m_innerMargin.SetFromRectWithUnit({}, MeasureUnit::Twips);
}

void CPrintCollection::SetInnerMarginFromQRect(const QRect& edges, MeasureUnit unit, const CPrintOutput* output)
{
    m_innerMargin = {};
    m_innerMargin.SetFromRectWithUnit(ConvertRectToTwips(edges, unit, output), MeasureUnit::Twips);
}

void CPrintCollection::SetInnerMarginFromEdges(int left, int top, int right, int bottom, MeasureUnit unit,
    const CPrintOutput* output)
{
    SetInnerMarginFromQRect(RectFromEdges(left, top, right, bottom), unit, output);
}

QRect CPrintCollection::GetInnerMarginRect(const CPrintOutput& output, MeasureUnit unit) const
{
    return ConvertRectUnits(output.ResolveInArea(m_innerMargin), MeasureUnit::Pixels, unit, &output);
}

QRect CPrintCollection::GetContentRect(const CPrintOutput& output)
{
    return GetStateRect(output) - EdgesToMargins(GetInnerMarginRect(output));
}

void CPrintCollection::ApplyInnerMargins(QRect& area, const CPrintOutput& output) const
{
    const QMargins inner = EdgesToMargins(GetInnerMarginRect(output));
    if (area.height() != 0)
        area.adjust(0, inner.top(), 0, -inner.bottom());
    else if (HasExtent(PrintExtent::ExtentTop))
        area.translate(0, inner.top());
    else if (HasExtent(PrintExtent::ExtentBottom))
        area.translate(0, -inner.bottom());
    area.adjust(inner.left(), 0, -inner.right(), 0);
    area.setSize(area.size().expandedTo({0, 0}));
}

CPrintObjectState* CPrintCollection::PlaceCollection(const CPrintOutput& output, const QRect& entryArea,
    QRect remainingArea, bool textFlow)
{
    CPrintObjectState* state = GetState();
    if (!state)
        return nullptr;

    // FromRight and FromBottom count from the edges of the area as the collection found it.
    const CPrintAreaScope area(output);
    if (output.area)
        output.area->freeRect = entryArea;
    const QMargins inner = EdgesToMargins(GetInnerMarginRect(output));
    const QRect defined = output.ResolveInArea(GetDefinitionRect());

    QRect remaining = remainingArea.translated(-entryArea.topLeft());
    if (textFlow && !m_textSize.isNull()) {
        remaining.setLeft(std::max(remaining.left(), inner.left() + m_textSize.width()));
        remaining.setTop(std::max(remaining.top(), inner.top() + m_textSize.height()));
    }

    const bool canShrink = HasAlign(PrintAlign::CanShrink);
    const Axis horizontal{entryArea.width(), inner.left(), inner.right(), {remaining.left(), RightEdge(remaining)},
        {defined.left(), RightEdge(defined)}, canShrink, HasAlign(PrintAlign::CanGrowWidth), true};
    const Axis vertical{entryArea.height(), inner.top(), inner.bottom(), {remaining.top(), BottomEdge(remaining)},
        {defined.top(), BottomEdge(defined)}, canShrink, HasAlign(PrintAlign::CanGrowHeight), false};
    const Span across = horizontal.GetExtent();
    const Span down = vertical.GetExtent();

    m_textOffset = {horizontal.IsInset() ? 0 : inner.left(), vertical.IsInset() ? 0 : inner.top()};
    state->rect = RectFromEdges(across.begin, down.begin, across.end, down.end);
    PositionInParent(output, *state);
    state->placed = true;
    return state;
}

bool CPrintCollection::HasRunningTextChild() const
{
    const auto writes = [](const auto& child) { return child->HasExtent(PrintExtent::AnyCursor); };
    return std::any_of(m_children.begin(), m_children.end(), writes);
}

bool CPrintCollection::DoesTextOverrun(const QRect& entryArea)
{
    return !m_textSize.isNull() && GetState()->rect.top() + m_textOffset.y() + m_textSize.height() > entryArea.height();
}

CPrintCollection* CPrintCollection::FindTextOwner()
{
    CPrintObject* owner = this;
    while (owner && owner->HasExtent(PrintExtent::UseParentCursor))
        owner = owner->GetParent();
    return owner ? owner->GetCollection() : nullptr;
}

CPrintCollection::TextFlow& CPrintCollection::GetTextFlow()
{
    if (!m_textFlow)
        m_textFlow = std::make_unique<TextFlow>();
    return *m_textFlow;
}

QTextCursor* CPrintCollection::GetTextCursor()
{
    CPrintCollection* owner = FindTextOwner();
    return owner ? &owner->GetTextFlow().cursor : nullptr;
}

QTextDocument* CPrintCollection::GetTextDocument()
{
    CPrintCollection* owner = FindTextOwner();
    return owner ? owner->GetTextFlow().document.get() : nullptr;
}

CTextDocumentPtr CPrintCollection::ReleaseTextDocument()
{
    CPrintCollection* owner = FindTextOwner();
    if (!owner || !owner->m_textFlow)
        return nullptr;
    const std::unique_ptr<TextFlow> flow = std::move(owner->m_textFlow);
    return std::move(flow->document);
}

void CPrintCollection::CalculateCursorPos(const CPrintOutput& output, CPrintFormatScope& scope)
{
    // The ancestor that owns the text lays it out.
    if (HasExtent(PrintExtent::UseParentCursor))
        return;
    QRect room = GetContentRect(output);
    if (room.width() <= 0)
        room.setWidth(std::max(1, output.GetFreeRect().width()));

    RunOnGuiThread([&] {
        // Any running text that is still there was left by a layout attempt that was taken back.
        m_textFlow.reset();
        TextFlow& flow = GetTextFlow();
        scope.InsertFragments(flow.cursor);
        flow.cursor.select(QTextCursor::Document);
        LayoutTextDocument(&flow.cursor, flow.document.get(), output, room);
        flow.cursor.clearSelection();
        const QSizeF size = flow.document->size();
        m_textSize = flow.document->isEmpty() ? QSize(0, 0)
                                              : QSize(static_cast<int>(size.width()), static_cast<int>(size.height()));
    });
}

void CPrintCollection::PaintOwnText(const CPrintOutput& output, const CPrintPageItem* item) const
{
    const auto* data = item ? dynamic_cast<const CPrintRenderDataCollection*>(item->GetRenderData()) : nullptr;
    if (!data || !data->GetTextDocument())
        return;
    CPrintOutput inside = output;
    inside.origin += data->GetTextOffset();
    PaintTextDocument(data->GetTextDocument(), inside, data);
}
