#include "report/output/preview/CPrintPreviewPage.h"

#include <QPainter>
#include <QStyleOptionGraphicsItem>

namespace {

constexpr int BordersInPaper = 25;
constexpr int ShadowsInPaper = 100;
constexpr QColor ShadowColor(0, 0, 0, 90);
// This colour dims the margins that the printer can't reach.
constexpr QColor MarginVeil(255, 255, 255, 180);

void FillFading(QPainter& painter, const QRectF& rect, QGradient gradient)
{
    gradient.setColorAt(0, ShadowColor);
    gradient.setColorAt(1, Qt::transparent);
    painter.fillRect(rect, gradient);
}

void PaintShadow(QPainter& painter, const QRectF& paper)
{
    const qreal depth = paper.width() / ShadowsInPaper;
    const QRectF right(paper.topRight() + QPointF(0, depth), paper.bottomRight() + QPointF(depth, 0));
    const QRectF bottom(paper.bottomLeft() + QPointF(depth, 0), paper.bottomRight() + QPointF(0, depth));
    const QRectF corner(paper.bottomRight(), QSizeF(depth, depth));
    FillFading(painter, right, QLinearGradient(right.topLeft(), right.topRight()));
    FillFading(painter, bottom, QLinearGradient(bottom.topLeft(), bottom.bottomLeft()));
    FillFading(painter, corner, QRadialGradient(corner.topLeft(), depth));
}

} // namespace

CPrintPreviewPage::CPrintPreviewPage(int number, const QPicture& picture, const CPageShape& shape)
    : m_number(number), m_picture(picture), m_shape(shape)
{
    setCacheMode(DeviceCoordinateCache);
}

QRectF CPrintPreviewPage::boundingRect() const
{
    const int border = qMax(m_shape.paper.width(), m_shape.paper.height()) / BordersInPaper;
    return QRectF({}, m_shape.paper).adjusted(-border, -border, border, border);
}

void CPrintPreviewPage::paint(QPainter* painter, const QStyleOptionGraphicsItem* option, QWidget*)
{
    const QRectF paper({}, m_shape.paper);
    painter->setClipRect(option->exposedRect);
    PaintShadow(*painter, paper);

    painter->setClipRect(paper & option->exposedRect);
    painter->fillRect(paper, Qt::white);
    // The painter starts with the window's colours, but the page must be black on white in every theme.
    painter->setPen(Qt::black);
    painter->setBackground(Qt::white);
    painter->drawPicture(paper.topLeft(), m_picture);

    QPainterPath margins;
    margins.addRect(paper);
    margins.addRect(m_shape.pageRect);
    painter->fillPath(margins, MarginVeil);
}
