#pragma once

#include "report/output/text/CTextLayout.h"

#include <memory>

class QTextDocument;

// HTML. The style counts where the text says nothing else. A table is cut between its rows.
class CRichTextLayout : public CTextLayout
{
public:
    CRichTextLayout(QString html, const CTextStyle& style);
    ~CRichTextLayout() override;

    QSize GetSize() const override;
    int GetFirstBaseLine() const override;
    void Draw(QPainter& painter, const QPoint& topLeft) const override;
    CTextSplit SplitAt(int height) const override;

private:
    // Where the first line that ends below the height begins, or its table row; -1 when there
    // is no such line.
    int FindCut(int height) const;
    // Removes what stands before the position, or what stands from there on.
    enum class Keep { First, Rest };
    QString CutAt(int position, Keep keep) const;

    QString m_html;
    CTextStyle m_style;
    std::unique_ptr<QTextDocument> m_document;
};
