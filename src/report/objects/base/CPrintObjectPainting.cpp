// The part of CPrintObject that computes its rectangle and paints its frame and rich text.

#include "paint/painter/QmPainter.h"
#include "report/definitions/expressions/CDefinitionSource.h"
#include "report/objects/attributes/CPrintAttributes.h"
#include "report/objects/base/CPrintObject.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/base/CPrintRenderData.h"
#include "report/objects/base/PrintGeometry.h"
#include "report/output/pages/CPrintPageItem.h"

#include <QAbstractTextDocumentLayout>
#include <QTextCursor>
#include <QTextDocument>

namespace {

// From this width on, lines are never broken.
constexpr int EndlessWidth = 0x3fffffff;

bool HasDevice(const CPrintOutput* output)
{
    return output && (output->painter || output->device);
}

void SetPaintDevice(QTextDocument& document, const CPrintOutput& output)
{
    if (document.documentLayout()->paintDevice() != output.GetDevice())
        document.documentLayout()->setPaintDevice(output.GetDevice());
}

Qt::Alignment GetParagraphAlignment(unsigned flags)
{
    switch (flags & (PrintAlign::RightOfRect | PrintAlign::CenterOfRect | PrintAlign::Justified)) {
    case PrintAlign::RightOfRect: return Qt::AlignRight;
    case PrintAlign::CenterOfRect: return Qt::AlignCenter;
    case PrintAlign::Justified: return Qt::AlignJustify;
    default: return {};
    }
}

} // namespace

void CPrintObject::SetDefinitionRect(const CDimensionalRect& rect, const CPrintOutput* output)
{
    m_definitionRect = rect;
    if (rect.IsUnset())
        m_definitionRect.SetFromRectWithUnit({}, MeasureUnit::Pixels);
    if (CPrintObjectState* state = GetState())
        state->rect = HasDevice(output) ? output->ResolveInArea(m_definitionRect) : QRect();
}

void CPrintObject::SetRectInUnit(const QRect& rect, MeasureUnit unit, const CPrintOutput* output)
{
    CDimensionalRect measures;
    measures.SetFromRectWithUnit(rect, unit);
    SetDefinitionRect(measures, output);
}

QRect CPrintObject::GetStateRect(const CPrintOutput& output, MeasureUnit unit)
{
    const CPrintObjectState* state = GetState();
    return state ? ConvertRectUnits(state->rect, MeasureUnit::Pixels, unit, &output) : QRect();
}

bool CPrintObject::SetStateRect(const QRect& rect, MeasureUnit unit, const CPrintOutput& output)
{
    CPrintObjectState* state = GetState();
    if (state)
        state->rect = ConvertRectUnits(rect, unit, MeasureUnit::Pixels, &output);
    return state != nullptr;
}

QRect CPrintObject::GetPrintRect(const CPrintOutput& output, const CPrintRenderData* data)
{
    return data ? data->GetRect().translated(output.origin) : GetStateRect(output);
}

QRect CPrintObject::GetDeviceRect(const CPrintOutput& output, MeasureUnit unit) const
{
    return m_margins.IsUnset() ? QRect() : m_margins.ToDeviceRect(&output, unit);
}

QMargins CPrintObject::GetDeviceMargins(const CPrintOutput& output) const
{
    return EdgesToMargins(GetDeviceRect(output));
}

void CPrintObject::PositionInParent(const CPrintOutput& output, CPrintObjectState& state)
{
    QRect& rect = state.rect;
    if (rect.isNull())
        return;
    const QMargins margins = GetDeviceMargins(output);
    const CPrintObjectState* parentState =
        m_parent && HasAlign(PrintAlign::BottomOfParent | PrintAlign::RightOfParent) ? m_parent->GetState() : nullptr;
    const auto keepsFarEdge = [this](CDimensionalRect::Side side) {
        return m_definitionRect.flags[side] & CDimensionalRect::DimFromFarSide;
    };

    // For an object that is aligned to the bottom or the right, its top and left are the distances from that edge.
    if (HasAlign(PrintAlign::BottomOfParent)) {
        if (parentState)
            rect.moveTop(parentState->rect.height() - BottomEdge(rect));
    } else if (HasAlign(PrintAlign::BottomOfPage)) {
        rect.moveTop(output.GetFreeRect().height() - BottomEdge(rect));
    } else {
        rect.adjust(0, margins.top(), 0, keepsFarEdge(CDimensionalRect::Bottom) ? 0 : margins.top());
    }

    if (HasAlign(PrintAlign::RightOfParent)) {
        if (parentState)
            rect.moveLeft(parentState->rect.width() - margins.right() - RightEdge(rect));
    } else if (HasAlign(PrintAlign::RightOfPage)) {
        rect.moveLeft(output.GetFreeRect().width() - margins.right() - RightEdge(rect));
    } else {
        rect.adjust(margins.left(), 0, keepsFarEdge(CDimensionalRect::Right) ? 0 : margins.left(), 0);
    }
}

void CPrintObject::Paint(CPrintOutput& output, const CPrintPageItem* item)
{
    PaintFrame(*m_attributes, output, item);
}

void CPrintObject::PaintFrame(CPrintAttributes& attributes, CPrintOutput& output, const CPrintPageItem* item)
{
    if (!output.painter || output.IsMeasuring() || (item && item->HasFlag(CPrintPageItem::Closing)))
        return;
    if (attributes.HasBorder() || attributes.IsBrushSet() || !attributes.HasNoShadow())
        attributes.DrawFrame(CDefinitionSource(GetDocumentContext(), this, m_lineNumber), output,
            GetPrintRect(output, item ? item->GetRenderData() : nullptr));
}

void CPrintObject::PrintObject(CPrintOutput& output)
{
    if (!output.IsMeasuring() && IsPrintable(output))
        Paint(output, nullptr);
}

void CPrintObject::LayoutTextDocument(QTextCursor* cursor, QTextDocument* document, const CPrintOutput& output,
    const QRect& rect) const
{
    if (const Qt::Alignment alignment = GetParagraphAlignment(m_alignFlags); cursor && alignment) {
        QTextBlockFormat format = cursor->blockFormat();
        format.setAlignment(alignment);
        cursor->setBlockFormat(format);
    }
    if (!document)
        return;
    SetPaintDevice(*document, output);
    const int definedWidth = output.ResolveInArea(m_definitionRect).width();
    const int width = definedWidth > 0 ? std::min(definedWidth, rect.width()) : rect.width();
    document->setTextWidth(width >= EndlessWidth ? -1 : width);
}

void PaintTextDocument(QTextDocument* document, const CPrintOutput& output, const CPrintRenderData* data)
{
    if (!document || document->isEmpty() || !data || !output.painter || output.IsMeasuring())
        return;
    QmPainter& painter = *output.painter;
    painter.SaveDC();
    painter.translate(data->GetRect().topLeft() + output.origin);
    SetPaintDevice(*document, output);
    // Paper is white, whatever colours the desktop has.
    QAbstractTextDocumentLayout::PaintContext context;
    context.palette.setColor(QPalette::Text, Qt::black);
    document->documentLayout()->draw(&painter, context);
    painter.RestoreDC();
}
