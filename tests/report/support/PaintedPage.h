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
    // From the ascent to the descent.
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
    // In the order of painting; the first without blanks at their ends, and without blank ones.
    QStringList Texts() const;
    const std::vector<PaintedText>& Pieces() const { return m_texts; }
    // The first that Texts lists so; one with a null rectangle when there is none.
    PaintedText Find(const QString& text) const;
    // As one reads them: top down, and what shares a line from the left, with a blank between.
    QStringList Lines() const;

    // On white.
    QImage Image(int dpi = 96) const;
    QColor ColorAt(const QPointF& mm) const;

private:
    QPicture m_picture;
    QSizeF m_paper;
    int m_dpi = 1;
    std::vector<PaintedText> m_texts;
};
