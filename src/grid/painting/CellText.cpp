#include "grid/painting/CellText.h"

#include "paint/styles/CFontElementPool.h"

void DrawCellFormatLine(QmPainter& painter, const CFontElement* element, const QString& text, const QRect& rect,
    DrawTextFlags flags)
{
    const CPrintFontSpec* spec = element ? element->GetExpressions() : nullptr;
    if (!spec)
        return;
    const QRect covered = painter.CalcTextRect(text, rect, flags);
    CSelectPenGuard guard(painter);
    QPen pen;
    if (spec->MakeLinePen(pen))
        guard.Select(pen);
    const int y = covered.top() + painter.GetFontMetrics().ascent() + spec->GetLineOffset().GetValue();
    painter.drawLine(covered.left(), y, RectRightEdge(covered), y);
}

void DrawEllipsisButton(QmPainter& painter, const QRect& rect, EllipsisFlags flags)
{
    FrameControlFlags state = FrameControlFlag::PushButton | FrameControlFlag::AdjustRect;
    state.setFlag(FrameControlFlag::Pushed, flags.testFlag(EllipsisFlag::Pushed));
    painter.DrawButtonControl(rect, FrameControl::Button, state);
    if (!flags.testFlag(EllipsisFlag::WithDots))
        return;

    const QString dots = QStringLiteral("...");
    const QFont formerFont = painter.GetCurrentFont();
    if (const CFontPtr font = GetDefaultFontElement()->GetFont(&painter))
        painter.SetCurrentFont(*font);
    painter.TextOut(rect.left() + std::max(0, (rect.width() - painter.GetTextExtent(dots).width()) / 2), rect.top(),
        dots);
    painter.SetCurrentFont(formerFont);
}
