#pragma once

#include "report/output/text/CTextLayout.h"

#include <memory>

class QTextDocument;

// The layout of an HTML text. The style applies wherever the markup sets nothing else.
class CRichTextLayout : public CTextLayout
{
public:
    CRichTextLayout(const QString& html, const CTextStyle& style);
    ~CRichTextLayout() override;

    QSize GetSize() const override;
    int GetFirstBaseLine() const override;
    void Draw(QPainter& painter, const QPoint& topLeft, const CTextBand& band) const override;

private:
    std::vector<Line> GetLines() const override;

    std::unique_ptr<QTextDocument> m_document;
    QColor m_color;
};
