#pragma once

#include "report/output/text/CTextLayout.h"

#include <QTextLayout>

// A text in which every character stands for itself. Its lines lie as far apart as those that
// QPainter::drawText makes.
//
// Qt takes some forty bytes for each character that it lays out. So a long text is divided into
// blocks of whole paragraphs, of which one is laid out at a time.
class CPlainTextLayout : public CTextLayout
{
public:
    CPlainTextLayout(const QString& text, const CTextStyle& style);

    QSize GetSize() const override { return m_size; }
    int GetFirstBaseLine() const override { return m_firstBaseLine; }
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
    struct Block
    {
        // Positions in the text.
        int start;
        int end;
        int top;
    };

    struct PlacedLine : Line
    {
        int textStart;
        Block block;
        int numberInBlock;
    };

    std::vector<Line> GetLines() const override;
    // The first line that begins there or lower.
    std::vector<PlacedLine>::const_iterator FindLineFrom(int top) const;
    const QTextLayout& LayOut(const Block& block) const;
    // Returns the top of the next block.
    int AddLinesOf(const Block& block);

    const QString m_text;
    const CTextStyle m_style;
    std::vector<PlacedLine> m_lines;
    QSize m_size{0, 0};
    int m_firstBaseLine = 0;

    // The block that was asked for last.
    mutable QTextLayout m_layout;
    mutable int m_layoutStart = -1;
};
