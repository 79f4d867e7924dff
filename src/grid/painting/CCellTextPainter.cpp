#include "grid/painting/CCellTextPainter.h"

#include "base/text/CNumberSeparators.h"
#include "grid/painting/CellText.h"

namespace {

constexpr DrawTextFlags Horizontal = DrawTextFlag::Center | DrawTextFlag::Right;

int GetEndOfDigits(const QString& text)
{
    const auto last = std::find_if(text.rbegin(), text.rend(), [](QChar character) { return character.isDigit(); });
    return static_cast<int>(text.rend() - last);
}

QString GetFirstLine(const QString& text)
{
    const QString line = text.section('\n', 0, 0);
    return line.endsWith('\r') ? line.chopped(1) : line;
}

} // namespace

CCellTextPainter::CCellTextPainter(QmPainter& painter, const CCellValue& value, const QRect& cell, const QSize& margins)
    : m_painter(painter), m_value(value), m_rect(cell.marginsRemoved(value.innerMargins)), m_margins(margins)
{
}

void CCellTextPainter::Draw() const
{
    if (m_value.text.isEmpty())
        return;
    // This only sets the order of reading: every alignment below is absolute, so that Qt doesn't mirror it.
    if (m_value.flags & CellFlag::RightToLeft)
        m_painter.setLayoutDirection(Qt::RightToLeft);

    const CLogFont* font = m_value.fontElement->GetLogFont();
    if (font && font->orientation != 0)
        DrawClippedText(m_painter, m_value.text, m_rect, *m_value.fontElement, m_value.textFormat);
    else if (m_value.textFormat & Horizontal || !m_value.textFormat.testFlag(DrawTextFlag::SingleLine)
             || m_value.flags & CellFlag::DecimalAlignment)
        DrawLaidOut();
    else
        DrawAtOrigin();
}

void CCellTextPainter::DrawLaidOut() const
{
    const DrawTextFlags format = m_value.textFormat | DrawTextFlag::WordBreak;
    QRect area = m_rect.adjusted(m_margins.width(), 0, -m_margins.width(), 0);
    if (!(format & Horizontal))
        area.setLeft(area.left() + GetDecimalOffset());

    // A row is only as high as its text. A margin on the far side would cut off the last line, and on paper the
    // measured height leaves no room for any margin.
    const int margin = m_painter.IsPrinting() ? 0 : m_margins.height();
    if (format & DrawTextFlag::Bottom)
        area.setBottom(area.bottom() - margin);
    else if (!format.testFlag(DrawTextFlag::VCenter))
        area.setTop(area.top() + margin);

    m_painter.drawText(area, DrawTextFlagsToQt(format) | Qt::AlignAbsolute, m_value.text);
    DrawCellFormatLine(m_painter, m_value.fontElement.get(), m_value.text, area, format);
}

void CCellTextPainter::DrawAtOrigin() const
{
    QRect area = m_rect.adjusted(m_margins.width(), m_margins.height(), 0, 0);
    const bool isFirstLine = m_value.flags & CellFlag::FirstLineOnly;
    if (isFirstLine || !m_value.textFormat.testFlag(DrawTextFlag::NoClip)) {
        const QString text = isFirstLine ? GetFirstLine(m_value.text) : QString(m_value.text);
        m_painter.drawText(area, int(Qt::TextSingleLine) | Qt::AlignLeft | Qt::AlignAbsolute, text);
        return;
    }
    const int spare = m_rect.height() - m_painter.GetFontMetrics().height();
    if (spare > 0 && m_value.textFormat & DrawTextFlag::Bottom)
        area.moveTop(m_rect.top() + std::max(spare - m_margins.height(), 0));
    else if (spare > 0 && m_value.textFormat & DrawTextFlag::VCenter)
        area.moveTop(m_rect.top() + spare / 2);
    m_painter.TextOut(area.left(), area.top(), m_value.text);
}

int CCellTextPainter::GetDecimalOffset() const
{
    if (!m_value.flags.testFlag(CellFlag::DecimalAlignment) || m_value.decimalPosition == 0)
        return 0;
    const bool hasOwnChar = !m_value.decimalChar.isNull();
    const bool isNumber = hasOwnChar || IsNumericKind(m_value.GetKind());
    int index = m_value.text.indexOf(hasOwnChar ? m_value.decimalChar : QChar(GetDecimalPointCRT()));
    if (index < 0 && !isNumber)
        return 0;
    if (index < 0)
        index = GetEndOfDigits(m_value.text);

    const QFontMetrics metrics = m_painter.GetFontMetrics();
    const int digit = isNumber ? metrics.horizontalAdvance('0') : metrics.averageCharWidth();
    const qint64 position =
        m_value.decimalPosition > 0 ? m_value.decimalPosition : -qint64(m_value.decimalPosition) * digit;
    return static_cast<int>(std::clamp<qint64>(position - metrics.horizontalAdvance(m_value.text.left(index)), 0,
        std::max(m_rect.width(), 0)));
}
