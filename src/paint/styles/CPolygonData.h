#pragma once

#include <QColor>
#include <QPoint>

#include <array>
#include <vector>

class QRect;
class QmPainter;

// A colour gradient between points. The numbers of the modes are those of stored frames.
class CPolygonData
{
public:
    enum class Mode : int { TopToBottom = 0, LeftToRight = 1, Triangles = 2, AlongAngle = 16 };

    struct Vertex
    {
        QPoint point;
        QRgb color = 0xff000000;
    };

    CPolygonData() = default;
    // Over a rectangle; the angle, in radians, serves AlongAngle.
    CPolygonData(const QRect& rect, QRgb from, QRgb to, Mode direction, double alongAngle = 0);
    // Over a polygon, from the first vertex to the last.
    explicit CPolygonData(std::vector<Vertex> polygon) : vertices(std::move(polygon)), mode(Mode::Triangles) {}

    bool IsEmpty() const { return vertices.empty(); }
    void Clear() { *this = {}; }
    // Moves a gradient over a rectangle to another one.
    void FitTo(const QRect& rect);

    // Pen and brush of the painter stay.
    void Draw(QmPainter& painter) const;

    std::vector<Vertex> vertices;
    Mode mode = Mode::TopToBottom;
    double angle = 0;
};
