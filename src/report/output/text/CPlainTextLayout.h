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
    void Draw(QPainter& painter, const QPoint& topLeft) const override;
    CTextSplit SplitAt(int height) const override;

private:
    int GetLineBottom(int line) const;

    QTextLayout m_layout;
    QColor m_color;
    QSize m_size{0, 0};
};
