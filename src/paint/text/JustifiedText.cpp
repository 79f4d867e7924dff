#include "paint/text/JustifiedText.h"

#include "paint/painter/QmPainter.h"

#include <QRect>
#include <QTextBoundaryFinder>

namespace {

bool EndsLine(const QString& text, int position)
{
    return position >= text.size() || text[position].isNull() || text[position] == '\r' || text[position] == '\n';
}

// Several spaces in a row are one gap.
int CountGaps(const QString& line)
{
    int gaps = 0;
    for (int i = 1; i < line.size(); ++i)
        gaps += line[i] != ' ' && line[i - 1] == ' ';
    return gaps;
}

bool IsBlank(QChar character)
{
    return character == ' ' || character == '\t';
}

// Draws one paragraph after the other, from the top of the rectangle down.
class JustifiedWriter
{
public:
    JustifiedWriter(QmPainter& painter, const QRect& rect) : m_painter(painter), m_rect(rect), m_y(rect.top()) {}

    // The text must not contain a line break.
    void DrawParagraph(const QString& text);

private:
    int GetWidth(const QString& text) const { return m_painter.GetTextExtent(text).width(); }
    // Returns the end of the line that begins at start, which is the text's end when all the rest fits.
    int FindLineEnd(const QString& text, int start) const;
    int FitCharacters(const QString& word) const;
    void DrawLine(const QString& line, bool isStretched);
    void DrawWord(const QString& word, int extra);

    QmPainter& m_painter;
    const QRect m_rect;
    int m_y;
};

int JustifiedWriter::FindLineEnd(const QString& text, int start) const
{
    int end = -1;
    for (int space = text.indexOf(' ', start);; space = text.indexOf(' ', space + 1)) {
        const int wordEnd = space < 0 ? text.size() : space;
        if (GetWidth(text.mid(start, wordEnd - start)) > m_rect.width())
            return end >= 0 ? end : start + FitCharacters(text.mid(start, wordEnd - start));
        if (space < 0)
            return wordEnd;
        end = wordEnd;
    }
}

int JustifiedWriter::FitCharacters(const QString& word) const
{
    QTextBoundaryFinder boundaries(QTextBoundaryFinder::Grapheme, word);
    const int first = boundaries.toNextBoundary();
    int fitting = first;
    for (int end = first; end > 0 && GetWidth(word.left(end)) <= m_rect.width(); end = boundaries.toNextBoundary())
        fitting = end;
    return fitting;
}

void JustifiedWriter::DrawLine(const QString& line, bool isStretched)
{
    const QSize size = m_painter.GetTextExtent(line);
    const int extra = isStretched ? qMax(m_rect.width() - size.width(), 0) : 0;
    const int gaps = CountGaps(line);
    if (extra > 0 && gaps == 0) {
        DrawWord(line, extra);
    } else {
        m_painter.SetTextSpacing(gaps > 0 ? double(extra) / gaps : 0);
        m_painter.TextOutInRect(m_rect.left(), m_y, TextOutOption::Clipped, m_rect, line);
        m_painter.SetTextSpacing(0);
    }
    m_y += line.isEmpty() ? m_painter.GetTextExtent(QStringLiteral(" ")).height() : size.height();
}

// Stretches a single word by sharing the extra width between its characters.
void JustifiedWriter::DrawWord(const QString& word, int extra)
{
    QTextBoundaryFinder boundaries(QTextBoundaryFinder::Grapheme, word);
    const double gap = double(extra) / qMax(word.size() - 1, 1);
    for (int start = 0, end = boundaries.toNextBoundary(); end > 0; start = end, end = boundaries.toNextBoundary())
        m_painter.TextOut(m_rect.left() + GetWidth(word.left(start)) + qRound(gap * start), m_y,
            word.mid(start, end - start));
}

void JustifiedWriter::DrawParagraph(const QString& text)
{
    int start = 0;
    while (true) {
        const int end = FindLineEnd(text, start);
        if (end >= text.size())
            break;
        int last = end;
        while (last > start && text[last - 1] == ' ')
            --last;
        const QString line = text.mid(start, last - start);
        // A word that is alone on its line is not stretched, unless it had to be cut because it is too long.
        const bool isCut = text[end] != ' ';
        DrawLine(line, isCut || CountGaps(line) > 0);
        start = end;
        while (start < text.size() && text[start] == ' ')
            ++start;
    }
    DrawLine(text.mid(start), false);
}

} // namespace

int FindLineBreak(const QmPainter& painter, const QString& text, int width)
{
    if (text.isEmpty())
        return 0;
    int found = 0;
    for (int position = 1;; ++position) {
        const bool isEnd = EndsLine(text, position);
        if (!isEnd && !(IsBlank(text[position]) && !IsBlank(text[position - 1])))
            continue;
        if (painter.GetTextExtent(text.left(position)).width() >= width)
            return found;
        found = position;
        if (isEnd)
            return found;
    }
}

void DrawJustifiedText(QmPainter& painter, const QRect& rect, const QString& text)
{
    if (rect.width() < 0)
        return;
    JustifiedWriter writer(painter, rect);
    for (int start = 0;; ++start) {
        int end = start;
        while (!EndsLine(text, end))
            ++end;
        writer.DrawParagraph(text.mid(start, end - start));
        if (end >= text.size() || text[end].isNull())
            return;
        start = text[end] == '\r' && end + 1 < text.size() && text[end + 1] == '\n' ? end + 1 : end;
    }
}
