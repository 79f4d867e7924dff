#pragma once

#include "report/output/text/CTextLayout.h"

#include <QTextLayout>

// A text in which every character stands for itself. Its lines lie as far apart as those that
// QPainter::drawText makes.
class CPlainTextLayout : public CTextLayout
{
public:
    CPlainTextLayout(const QString& text, const CTextStyle& style);

    QSize GetSize() const override { return m_size; }
    int GetFirstBaseLine() const override { return qRound(m_layout.lineAt(0).ascent()); }
    void Draw(QPainter& painter, const QPoint& topLeft, const CTextBand& band) const override;

    // For who paints the parts as texts of their own: the lines that end within the height,
    // and the others. The first part is empty and the rest is all when not a line fits.
    struct Parts
    {
        bool hasFirstPart = false;
        QString firstPart;
        QString rest;
    };
    Parts CutAt(int height) const;

private:
    std::vector<Line> GetLines() const override;
    Line GetLine(int number) const;
    // The number of the first line that begins there or lower; the number of lines when there is none.
    int FindLineFrom(int top) const;

    QTextLayout m_layout;
    // Of each line.
    std::vector<int> m_tops;
    QColor m_color;
    QSize m_size{0, 0};
};
