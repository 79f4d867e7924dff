// The part of CPrintCell that fills, measures and cuts its content.

#include "report/objects/attributes/CPrintAttributes.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/base/CPrintPageContent.h"
#include "report/objects/tables/CPrintCell.h"
#include "report/objects/tables/CPrintCellVariant.h"
#include "report/objects/tables/CellPages.h"
#include "report/output/pages/CPrintPage.h"
#include "report/output/text/CPlainTextLayout.h"

#include <QScopeGuard>

#include <utility>

namespace {

// While it lives, GetPageContent gives the objects in a cell a record for that cell instead of the page's record.
class CCellContentScope
{
public:
    CCellContentScope(CPrintCell& cell, CPrintPageContent::Place place)
        : m_current(cell.GetPageContent()), m_outer(std::exchange(m_current, CPrintPageContent(place))), m_place(place)
    {
    }
    ~CCellContentScope()
    {
        // Only a piece at the top of a page reports an overrun. Any other is cut off on purpose or tried again with
        // more room.
        if (m_place == CPrintPageContent::Place::PieceAtTop)
            m_outer.SetOverrunLine(m_current.GetOverrunLine());
        m_current = std::move(m_outer);
    }
    Q_DISABLE_COPY(CCellContentScope)

private:
    CPrintPageContent& m_current;
    CPrintPageContent m_outer;
    const CPrintPageContent::Place m_place;
};

const CFrameElement& GetFrameOf(CPrintObject& object)
{
    return object.GetAttributes().GetFrame(
        CDefinitionSource(object.GetDocumentContext(), &object, object.GetLineNumber()));
}

// Returns the total margins between a plain text and the edges of its cell.
QMargins GetTextMargins(const CPrintCellRequest& request, const CCellValue& value)
{
    return value.innerMargins + QMargins(request.textMargin, 0, request.textMargin, 0);
}

QSize GetTextArea(const CPrintCellRequest& request, const CCellValue& value)
{
    return request.room.shrunkBy(GetTextMargins(request, value)).expandedTo({1, 0});
}

CPrintCellPiece CutPlainText(const CPrintCellRequest& request, const CPrintCellContent& whole, const QString& text)
{
    const CMetricsContext metrics = request.MakeMetrics(*whole.value.fontElement);
    const QSize area = GetTextArea(request, whole.value);
    CTextStyle style;
    style.device = metrics.GetMeasuringDevice();
    style.font = metrics.GetFont();
    style.option.setWrapMode(QTextOption::WordWrap);
    style.width = area.width();
    const CPlainTextLayout::Parts parts = CPlainTextLayout(text, style).CutAt(area.height());

    CPrintCellPiece piece{whole, parts.rest, parts.hasFirstPart, parts.rest.isEmpty()};
    piece.content.value.AssignText(parts.firstPart);
    return piece;
}

bool FormatRichText(CPrintCellVariant& variant, const CPrintCellRequest& request, CPrintCellContent& content)
{
    const CDimensionalRect before = variant.GetDefinitionRect();
    const unsigned alignBefore = variant.GetFlags();
    const unsigned extentBefore = variant.GetExtentFlags();
    // The condition has chosen the variant, and isn't asked again.
    const CExpressionHolder condition = variant.GetCondition();
    variant.SetCondition(nullptr);
    const auto restore = qScopeGuard([&] {
        variant.SetCondition(condition);
        variant.SetDefinitionRect(before);
        variant.SetFlags(alignBefore);
        variant.SetExtentFlags(extentBefore);
    });

    CDimensionalRect area;
    area.SetFromRectWithUnit({request.textMargin, 0, std::max(request.room.width() - 2 * request.textMargin, 1), 1},
        MeasureUnit::Pixels);
    variant.SetDefinitionRect(area);
    // Inside the cell the variant is laid out as an ordinary text that flows from the top and can be cut.
    variant.SetFlags(alignBefore | PrintAlign::CanGrowHeight | PrintAlign::CanShrink);
    variant.SetExtentFlags(
        PrintExtent::ExtentTop | PrintExtent::AllowVerticalBreakBefore | PrintExtent::AllowSplitCell);
    return FormatCellPage({&variant}, request, content);
}

} // namespace

CPrintCellContent CPrintCell::FormatCell(const CPrintCellRequest& request)
{
    ExecutePhaseExpressions(PrintPhase::BeforeFormatting);
    CPrintCellContent content;
    CCellValue& value = content.value;
    ApplyProperties(value, request.output);
    if (rows.current == 0 && columns.current == 0)
        GatherStatistics(request.output);

    CPrintCellVariant* const variant = content.variant = FindVariant();
    value.span = GetSpan(variant);
    if (IsTextCell() ? !variant : !ConditionHolds())
        return content;

    if (variant && variant->GetTextSource() == PrintTextSource::Text) {
        value.frame.MergeLines(GetFrameOf(*variant));
        variant->FormatInCell(value, request.output);
    } else {
        value.frame.MergeLines(GetFrameOf(*this));
        const CCellContentScope inCell(*this, CPrintPageContent::Place::WholeCell);
        FormatObjects(request, content, true);
        if (content.IsBlank())
            return content;
    }
    ExecutePhaseExpressions(PrintPhase::Formatting);
    return content;
}

QSize CPrintCell::MeasureCell(const CPrintCellRequest& request, const CPrintCellContent& content)
{
    if (content.page || content.IsBlank())
        return content.extent;
    const CCellValue& value = content.value;
    const QRect area(0, 0, GetTextArea(request, value).width(), CPrintCellRequest::Unbounded);
    const int flags = DrawTextFlagsToQt(value.textFormat) & ~Qt::AlignVertical_Mask & ~Qt::AlignHorizontal_Mask;
    const QRect text = request.MakeMetrics(*value.fontElement).MakeFontMetrics().boundingRect(area, flags, value.text);
    return text.size().grownBy(GetTextMargins(request, value));
}

CPrintCellPiece CPrintCell::FormatPiece(const CPrintCellRequest& request, const CPrintCellContent& whole,
    const CPrintCellPiece* before, bool force)
{
    if (!whole.page)
        return CutPlainText(request, whole, before ? before->rest : whole.value.text);

    using Place = CPrintPageContent::Place;
    const CCellContentScope inCell(*this, force ? Place::PieceAtTop : Place::PieceBelowOthers);
    CPrintCellPiece piece{whole, {}, false, false};
    // Objects that take no room come back on every piece; only on the first are they new.
    piece.hasAdvanced =
        FormatObjects(request, piece.content, !before) || (!before && piece.content.extent.height() > 0);
    const auto isThrough = [&] {
        return whole.variant ? whole.variant->IsThrough(request.output) : IsFormatComplete(request.output, true);
    };
    // An object that didn't fit at the first try is formatted again, because only then does it allow being cut.
    if (force && !piece.hasAdvanced && !isThrough())
        piece.hasAdvanced = FormatObjects(request, piece.content, false);
    piece.isLast = isThrough();
    return piece;
}

bool CPrintCell::IsAt(const CPrintCellPiece& piece) const
{
    return !piece.content.page || piece.content.page == m_lastPage.lock();
}

void CPrintCell::ApplyProperties(CCellValue& value, const CPrintOutput& output)
{
    for (const auto& property : m_properties) {
        if (!property->ConditionHolds())
            continue;
        if (property->propertyFlags & CPrintCellProperty::SetsMargins)
            value.innerMargins = property->GetDeviceMargins(output);
        if (property->propertyFlags & CPrintCellProperty::SetsLook)
            value.frame = GetFrameOf(*property);
    }
}

bool CPrintCell::FormatObjects(const CPrintCellRequest& request, CPrintCellContent& content, bool restart)
{
    CPrintCellVariant* const variant = content.variant;
    std::vector<CPrintObject*> objects;
    for (const auto& child : GetChildren()) {
        if (variant && child.get() != variant)
            continue;
        // The same cell object fills many positions of the table, so its children start anew for each position.
        if (restart)
            RestartLayout(*child);
        objects.push_back(child.get());
    }
    const bool hasAdvanced =
        variant ? FormatRichText(*variant, request, content) : FormatCellPage(objects, request, content);
    m_lastPage = content.page;

    // Objects may reach out of a cell of a fixed height on purpose.
    const bool cut = variant ? !(variant->textFormat & DrawTextFlag::NoClip) : sizing.variableHeight;
    content.value.SetCallback(
        [page = content.page, cut](const CCellDrawContext& cell) { return PaintCellContent(cell, *page, cut); });
    return hasAdvanced;
}
