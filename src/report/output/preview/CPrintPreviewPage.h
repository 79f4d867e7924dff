#pragma once

#include <QGraphicsItem>
#include <QPicture>

// Paper and printable part of a page, in the printer's pixels.
struct CPageShape
{
    CPageShape Transposed() const
    {
        return {paper.transposed(), {pageRect.y(), pageRect.x(), pageRect.height(), pageRect.width()}};
    }

    QSize paper;
    QRect pageRect;
};

// One sheet in the preview, with a shadow. Its origin is the paper's corner.
class CPrintPreviewPage : public QGraphicsItem
{
public:
    CPrintPreviewPage(int number, const QPicture& picture, const CPageShape& shape);

    // Pages count from 1.
    int GetNumber() const { return m_number; }
    const CPageShape& GetShape() const { return m_shape; }

    QRectF boundingRect() const override;
    void paint(QPainter* painter, const QStyleOptionGraphicsItem* option, QWidget* widget) override;

private:
    const int m_number;
    const QPicture m_picture;
    const CPageShape m_shape;
};
