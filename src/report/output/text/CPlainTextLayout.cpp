#include "report/output/text/CPlainTextLayout.h"

#include "base/text/WhiteSpace.h"

#include <QFontMetricsF>
#include <QPainter>
#include <QtMath>

#include <algorithm>

namespace {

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

} // namespace

CPlainTextLayout::CPlainTextLayout(const QString& text, const CTextStyle& style)
    : m_layout(ToLayoutText(text), style.font, style.device), m_color(style.color)
{
    const qreal leading = QFontMetricsF(m_layout.font()).leading();
    m_layout.setTextOption(style.option);
    m_layout.setCacheEnabled(true);
    m_layout.beginLayout();
    int top = 0;
    for (QTextLine line = m_layout.createLine(); line.isValid(); line = m_layout.createLine()) {
        line.setLineWidth(qMax(style.width - style.indent, 0));
        line.setPosition(QPoint(style.indent, top));
        m_tops.push_back(top);
        top = qCeil(top + line.ascent() + line.descent() + leading);
        m_size.setWidth(qMax(m_size.width(), style.indent + qCeil(line.naturalTextWidth())));
    }
    m_layout.endLayout();
    m_size.setHeight(GetLine(m_layout.lineCount() - 1).bottom);
}

CTextLayout::Line CPlainTextLayout::GetLine(int number) const
{
    const QTextLine line = m_layout.lineAt(number);
    return {qRound(line.y()), qCeil(line.y() + line.ascent() + line.descent())};
}

int CPlainTextLayout::FindLineFrom(int top) const
{
    return static_cast<int>(std::lower_bound(m_tops.begin(), m_tops.end(), top) - m_tops.begin());
}

std::vector<CTextLayout::Line> CPlainTextLayout::GetLines() const
{
    // Empty lines at the end are not worth a page.
    QString text = m_layout.text();
    const int end = TrimRightSpaces(text).size();
    std::vector<Line> lines;
    for (int number = 0; number < m_layout.lineCount() && m_layout.lineAt(number).textStart() < end; ++number)
        lines.push_back(GetLine(number));
    return lines;
}

void CPlainTextLayout::Draw(QPainter& painter, const QPoint& topLeft, const CTextBand& band) const
{
    painter.setPen(m_color);
    const int end = FindLineFrom(band.restTop.value_or(band.top + band.height));
    for (int number = FindLineFrom(band.top); number < end; ++number)
        m_layout.lineAt(number).draw(&painter, topLeft - QPoint(0, band.top));
}

CPlainTextLayout::Parts CPlainTextLayout::CutAt(int height) const
{
    const QString text = m_layout.text().replace(QChar::LineSeparator, '\n');
    const std::optional<CTextBand> band = MeasureLines().SplitAt(0, height);
    if (!band)
        return {false, {}, text};
    if (!band->restTop)
        return {true, text, {}};
    const int cut = m_layout.lineAt(FindLineFrom(*band->restTop)).textStart();
    // The end of the last line would begin another.
    return {true, text.left(text.at(cut - 1) == '\n' ? cut - 1 : cut), text.mid(cut)};
}
