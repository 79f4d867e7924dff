#include "report/output/text/CPlainTextLayout.h"

#include "base/text/WhiteSpace.h"

#include <QFontMetricsF>
#include <QPainter>
#include <QtMath>

#include <algorithm>
#include <utility>

namespace {

// The least number of characters in a block, which then runs on to the end of its paragraph.
constexpr int BlockLength = 2000;

QString ToLayoutText(QString text)
{
    text.replace(QLatin1String("\r\n"), QLatin1String("\n"));
    for (QChar& character : text) {
        if (character == '\n' || character == '\r')
            character = QChar::LineSeparator;
        else if (character == '\t')
            character = ' ';
    }
    return text;
}

// Where writing directions mix, the order within a line may depend on the lines around it.
bool MayDivide(const QString& text, const QTextOption& option)
{
    const auto readsLeftward = [](QChar character) {
        constexpr char16_t FirstLeftward = 0x590;
        return character.unicode() >= FirstLeftward
               && (character.direction() == QChar::DirR || character.direction() == QChar::DirAL);
    };
    return text.size() > BlockLength && option.textDirection() != Qt::RightToLeft
           && std::none_of(text.begin(), text.end(), readsLeftward);
}

int FindBlockEnd(const QString& text, int start)
{
    const int separator = text.indexOf(QChar::LineSeparator, start + BlockLength);
    return separator < 0 ? text.size() : separator + 1;
}

} // namespace

CPlainTextLayout::CPlainTextLayout(const QString& text, const CTextStyle& style)
    : m_text(ToLayoutText(text)), m_style(style), m_layout(QString(), style.font, style.device)
{
    m_layout.setTextOption(style.option);
    m_layout.setCacheEnabled(true);
    const bool divides = MayDivide(m_text, style.option);
    Block block{0, 0, 0};
    do {
        block.end = divides ? FindBlockEnd(m_text, block.start) : m_text.size();
        block.top = AddLinesOf(block);
        block.start = block.end;
    } while (block.start < m_text.size());
    m_size.setHeight(m_lines.back().bottom);
}

const QTextLayout& CPlainTextLayout::LayOut(const Block& block) const
{
    if (std::exchange(m_layoutStart, block.start) == block.start)
        return m_layout;
    const qreal leading = QFontMetricsF(m_layout.font()).leading();
    m_layout.setText(m_text.mid(block.start, block.end - block.start));
    m_layout.beginLayout();
    int top = block.top;
    for (QTextLine line = m_layout.createLine(); line.isValid(); line = m_layout.createLine()) {
        line.setLineWidth(qMax(m_style.width - m_style.indent, 0));
        line.setPosition(QPoint(m_style.indent, top));
        top = qCeil(top + line.ascent() + line.descent() + leading);
    }
    m_layout.endLayout();
    return m_layout;
}

int CPlainTextLayout::AddLinesOf(const Block& block)
{
    const QTextLayout& layout = LayOut(block);
    if (block.start == 0)
        m_firstBaseLine = qRound(layout.lineAt(0).ascent());
    // The empty line behind a block's last separator is where the next block begins.
    const int last = layout.lineCount() - 1;
    const int count = block.end < m_text.size() ? last : last + 1;
    for (int number = 0; number < count; ++number) {
        const QTextLine line = layout.lineAt(number);
        const Line place{qRound(line.y()), qCeil(line.y() + line.ascent() + line.descent())};
        m_lines.push_back({place, block.start + line.textStart(), block, number});
        m_size.setWidth(qMax(m_size.width(), m_style.indent + qCeil(line.naturalTextWidth())));
    }
    return qRound(layout.lineAt(last).y());
}

std::vector<CPlainTextLayout::PlacedLine>::const_iterator CPlainTextLayout::FindLineFrom(int top) const
{
    return std::partition_point(m_lines.begin(), m_lines.end(), [top](const Line& line) { return line.top < top; });
}

std::vector<CTextLayout::Line> CPlainTextLayout::GetLines() const
{
    // Empty lines at the end are not worth a page.
    QString text = m_text;
    const int end = TrimRightSpaces(text).size();
    const auto beginsBeforeEnd = [end](const PlacedLine& line) { return line.textStart < end; };
    return std::vector<Line>(m_lines.begin(), std::partition_point(m_lines.begin(), m_lines.end(), beginsBeforeEnd));
}

void CPlainTextLayout::Draw(QPainter& painter, const QPoint& topLeft, const CTextBand& band) const
{
    painter.setPen(m_style.color);
    const auto end = FindLineFrom(band.restTop.value_or(band.top + band.height));
    for (auto line = FindLineFrom(band.top); line < end; ++line)
        LayOut(line->block).lineAt(line->numberInBlock).draw(&painter, topLeft - QPoint(0, band.top));
}

CPlainTextLayout::Parts CPlainTextLayout::CutAt(int height) const
{
    const QString text = QString(m_text).replace(QChar::LineSeparator, '\n');
    const std::optional<CTextBand> band = MeasureLines().SplitAt(0, height);
    if (!band)
        return {false, {}, text};
    if (!band->restTop)
        return {true, text, {}};
    const int cut = FindLineFrom(*band->restTop)->textStart;
    // The first part drops its final line break, which would add an empty line.
    return {true, text.left(text.at(cut - 1) == '\n' ? cut - 1 : cut), text.mid(cut)};
}
