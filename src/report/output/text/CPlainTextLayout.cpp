#include "report/output/text/CPlainTextLayout.h"

#include <QFontMetricsF>
#include <QPainter>
#include <QtMath>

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

QString FromLayoutText(QString text)
{
    return text.replace(QChar::LineSeparator, '\n');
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
        top = qCeil(top + line.ascent() + line.descent() + leading);
        m_size.setWidth(qMax(m_size.width(), style.indent + qCeil(line.naturalTextWidth())));
    }
    m_layout.endLayout();
    m_size.setHeight(GetLineBottom(m_layout.lineCount() - 1));
}

int CPlainTextLayout::GetLineBottom(int number) const
{
    const QTextLine line = m_layout.lineAt(number);
    return qCeil(line.y() + line.ascent() + line.descent());
}

void CPlainTextLayout::Draw(QPainter& painter, const QPoint& topLeft) const
{
    painter.setPen(m_color);
    m_layout.draw(&painter, topLeft);
}

CTextSplit CPlainTextLayout::SplitAt(int height) const
{
    const QString text = FromLayoutText(m_layout.text());
    int lines = 0;
    while (lines < m_layout.lineCount() && GetLineBottom(lines) <= height)
        ++lines;
    if (lines == 0)
        return {CTextSplit::Status::NothingFits, {}, text, 0};

    const int cut = lines < m_layout.lineCount() ? m_layout.lineAt(lines).textStart() : text.size();
    QString first = text.left(cut);
    const QString rest = text.mid(cut);
    // The end of the last line would begin another.
    if (lines < m_layout.lineCount() && first.endsWith('\n'))
        first.chop(1);
    // Empty lines are not worth a page.
    if (rest.trimmed().isEmpty())
        return {CTextSplit::Status::AllFits, first, {}, GetLineBottom(lines - 1)};
    return {CTextSplit::Status::Split, first, rest, GetLineBottom(lines - 1)};
}
