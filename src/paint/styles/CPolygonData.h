#pragma once

#include <QColor>
#include <QPoint>

#include <array>
#include <vector>

class QRect;
class QmPainter;

// A colour gradient that fills a rectangle or a polygon. Stored frames hold the numbers of the modes.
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
    // Makes a gradient over a rectangle. The angle, in radians, is used only by the mode AlongAngle.
    CPolygonData(const QRect& rect, QRgb from, QRgb to, Mode direction, double alongAngle = 0);
    // Makes a gradient over a polygon, running from its first vertex to its last.
    explicit CPolygonData(std::vector<Vertex> polygon) : vertices(std::move(polygon)), mode(Mode::Triangles) {}

    bool IsEmpty() const { return vertices.empty(); }
    void Clear() { *this = {}; }
    // Makes a rectangular gradient cover the given rectangle. A polygon stays where it is.
    void FitTo(const QRect& rect);

    // Leaves the painter's pen and brush as they were.
    void Draw(QmPainter& painter) const;

    std::vector<Vertex> vertices;
    Mode mode = Mode::TopToBottom;
    double angle = 0;
};
