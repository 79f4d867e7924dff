#include "paint/styles/CPolygonData.h"

#include "paint/painter/QmPainter.h"

#include <cmath>

namespace {

// The colours change in the middle half; both ends are plain.
QLineF GradientLine(CPolygonData::Mode mode, double angle, const QPoint& from, const QPoint& to)
{
    const QPoint middle((from.x() + to.x()) / 2, (from.y() + to.y()) / 2);
    if (mode == CPolygonData::Mode::TopToBottom) {
        const int quarter = (to.y() - from.y()) / 4;
        return QLineF(middle.x(), from.y() + quarter, middle.x(), to.y() - quarter);
    }
    if (mode == CPolygonData::Mode::LeftToRight) {
        const int quarter = (to.x() - from.x()) / 4;
        return QLineF(from.x() + quarter, middle.y(), to.x() - quarter, middle.y());
    }
    const double rise = std::tan(angle) * (to.x() - from.x());
    const double sum = from.y() + to.y();
    return {double(from.x()), (sum - rise) / 2, double(to.x()), (sum + rise) / 2};
}

} // namespace

CPolygonData::CPolygonData(const QRect& rect, QRgb from, QRgb to, Mode direction, double alongAngle)
    : vertices{{{}, from}, {{}, to}}, mode(direction), angle(alongAngle)
{
    FitTo(rect);
}

void CPolygonData::FitTo(const QRect& rect)
{
    if (mode == Mode::Triangles || vertices.size() < 2)
        return;
    vertices[0].point = rect.topLeft();
    vertices[1].point = rect.topLeft() + QPoint(rect.width(), rect.height());
}

void CPolygonData::Draw(QmPainter& painter) const
{
    if (IsEmpty())
        return;
    const QPoint from = vertices.front().point;
    const QPoint to = vertices.back().point;
    const bool isRect = vertices.size() == 2 && mode != Mode::Triangles;

    const QLineF line = isRect ? GradientLine(mode, angle, from, to) : QLineF(from, to);
    QLinearGradient gradient(line.p1(), line.p2());
    gradient.setColorAt(0, QColor(vertices.front().color));
    gradient.setColorAt(1, QColor(vertices.back().color));
    if (isRect) {
        painter.fillRect(QRect(from, QSize(to.x() - from.x(), to.y() - from.y())), gradient);
        return;
    }

    QPolygon polygon;
    for (const Vertex& vertex : vertices)
        polygon.append(vertex.point);
    const CSelectPenGuard pen(painter, QPen(Qt::NoPen));
    const CSelectBrushGuard brush(painter, gradient);
    painter.drawPolygon(polygon, Qt::OddEvenFill);
}
