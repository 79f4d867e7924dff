#pragma once

#include "report/output/text/CTextLayout.h"

#include <QTextLayout>

// The layout of a text without markup. Its lines are spaced as QPainter::drawText spaces them.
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

    // The result of CutAt, for callers that paint the parts as separate texts: the lines that end within the height,
    // and the others. When not even one line fits, the first part is empty and the rest is the whole text.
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
        // Start and end are positions in the text; top is in pixels.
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
    // Returns the first line whose top is at or below the given one.
    std::vector<PlacedLine>::const_iterator FindLineFrom(int top) const;
    const QTextLayout& LayOut(const Block& block) const;
    // Returns the top of the next block.
    int AddLinesOf(const Block& block);

    const QString m_text;
    const CTextStyle m_style;
    std::vector<PlacedLine> m_lines;
    QSize m_size{0, 0};
    int m_firstBaseLine = 0;

    // Caches the layout of the block that was asked for last.
    mutable QTextLayout m_layout;
    mutable int m_layoutStart = -1;
};
