// How a text object paints itself.

#include "report/output/text/CPrintTextObject.h"

#include "base/core/IsGuiThread.h"
#include "grid/painting/CellText.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/repeat/CPrintOutputFile.h"
#include "report/output/pages/CPrintPageItem.h"
#include "report/output/text/CTextLayout.h"

void CPrintTextObject::PrintObject(CPrintOutput& output)
{
    const CPrintObjectState* const state = (GetConditionSource() ? GetConditionSource() : this)->GetState();
    const bool waits =
        state && (state->status == PrintStatus::WaitsForNewPage || state->status == PrintStatus::WaitsForBreakAfter);
    if (!waits && (IsPrintable(output) || IsNonPrinting()))
        Paint(output, nullptr);
}

void CPrintTextObject::Paint(CPrintOutput& output, const CPrintPageItem* item)
{
    const auto* const data = item ? dynamic_cast<const CPrintRenderDataText*>(item->GetRenderData()) : nullptr;
    const QCString text = data ? data->text : BuildText();
    if (output.IsMeasuring()) {
        if (output.outputFile)
            output.outputFile->WriteEncodedLine(text);
        return;
    }
    QRect rect = GetPrintRect(output, data);
    if (!output.painter || rect.isNull())
        return;

    const CFontElement& element = *GetFontElement(data);
    if (element.GetBrushElement())
        output.painter->FillRect(rect, element.GetQBrush());
    CPrintObject::Paint(output, item);

    ApplyInnerRect(output, rect);
    if (text.isEmpty() || rect.isEmpty())
        return;
    output.painter->SaveDC();
    if (data && data->scale != 1) {
        output.painter->translate(rect.topLeft());
        output.painter->scale(data->scale, data->scale);
        rect = {QPoint(), rect.size() / data->scale};
    }
    if (data && data->split)
        PaintBand(output, *data->split, element, rect);
    else
        PaintText(output, text, element, rect);
    output.painter->RestoreDC();
}

DrawTextFlags CPrintTextObject::GetDrawTextFlags() const
{
    DrawTextFlags flags = DrawTextFlag::NoPrefix;
    if (HasAlign(PrintAlign::CenterOfRect | PrintAlign::RightOfRect))
        flags |= HasAlign(PrintAlign::CenterOfRect) ? DrawTextFlag::Center : DrawTextFlag::Right;
    if (HasAlign(PrintAlign::VCenterOfRect | PrintAlign::BottomOfRect))
        flags |= HasAlign(PrintAlign::VCenterOfRect) ? DrawTextFlag::VCenter : DrawTextFlag::Bottom;
    return flags | (HasAlign(PrintAlign::NoWordBreak) ? DrawTextFlag::SingleLine : DrawTextFlag::WordBreak);
}

void CPrintTextObject::PaintText(CPrintOutput& output, const QString& text, const CFontElement& element,
    const QRect& rect) const
{
    QmPainter& painter = *output.painter;
    const DrawTextFlags flags = GetDrawTextFlags();
    painter.SetCurrentFont(GetFontOf(element, output));
    painter.SetTextColor(element.GetTextColor());
    if (HasExtent(PrintExtent::Transparent))
        painter.setBackgroundMode(Qt::TransparentMode);
    if (!IsHtml() && element.GetLogFont() && element.GetLogFont()->orientation != 0) {
        DrawClippedText(painter, text, rect, element, flags);
        return;
    }

    const auto layout = LayOut(text, element, output, rect.width());
    const QSize size = layout->GetSize();
    const int spare = rect.height() - size.height();
    const int shift = m_baseLine.IsGiven()            ? GetBaseLineShift(layout->GetFirstBaseLine(), output)
                      : flags & DrawTextFlag::VCenter ? spare / 2
                      : flags & DrawTextFlag::Bottom  ? spare
                                                      : 0;
    if (!IsHtml() && (shift < 0 || shift > spare || size.width() > rect.width()))
        painter.setClipRect(rect, Qt::IntersectClip);
    layout->Draw(painter, rect.topLeft() + QPoint(0, shift), layout->GetWhole());
    if (!IsHtml() && !m_baseLine.IsGiven() && !HasAlign(PrintAlign::Justified))
        DrawCellFormatLine(painter, &element, text, rect, flags);
}

void CPrintTextObject::PaintBand(CPrintOutput& output, const CTextSplit& split, const CFontElement& element,
    const QRect& rect)
{
    Q_ASSERT(IsGuiThread());
    if (m_paintedSplit.lines != split.lines)
        m_paintedSplit = {split.lines, LayOut(split.text, element, output, split.width)};
    const int shift = GetBaseLineShift(split.lines->GetFirstBaseLine(), output);
    if (split.band.height > 0)
        m_paintedSplit.layout->Draw(*output.painter, rect.topLeft() + QPoint(0, shift), split.band);
    if (!split.HasRest())
        m_paintedSplit = {};
}
