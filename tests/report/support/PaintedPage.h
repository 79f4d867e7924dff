#pragma once

#include <QColor>
#include <QFont>
#include <QImage>
#include <QPicture>
#include <QStringList>

#include <vector>

// One piece of text on one line, as it reached the paper. Lengths are millimetres from the
// paper's top left corner.
struct PaintedText
{
    QString text;
    // The rectangle reaches from the font's ascent to its descent.
    QRectF rect;
    QFont font;
    QColor color;
};

// What was painted on one page.
class PaintedPage
{
public:
    PaintedPage() = default;
    // The picture is in the pixels of a printer with that resolution.
    PaintedPage(const QPicture& picture, const QSizeF& paperMm, int dpi);

    QSizeF Paper() const { return m_paper; }
    // Both list the texts in the order of painting. Texts trims them and leaves out the blank ones.
    QStringList Texts() const;
    const std::vector<PaintedText>& Pieces() const { return m_texts; }
    // Returns the first piece that reads like this when trimmed; its rectangle is null when there is none.
    PaintedText Find(const QString& text) const;
    // Returns the lines from the top down. Pieces that share a line are joined from the left with a blank.
    QStringList Lines() const;

    // Renders the page on a white background.
    QImage Image(int dpi = 96) const;
    QColor ColorAt(const QPointF& mm) const;

private:
    QPicture m_picture;
    QSizeF m_paper;
    int m_dpi = 1;
    std::vector<PaintedText> m_texts;
};
