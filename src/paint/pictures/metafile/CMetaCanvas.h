#pragma once

#include "paint/pictures/metafile/CRecordReader.h"

#include <QFont>
#include <QImage>
#include <QPainter>
#include <QPainterPath>

#include <optional>
#include <variant>
#include <vector>

// A font with its height in the drawing's own units: negative without the inner leading.
struct CMetaFont
{
    QFont font;
    double height = 0;
    // Degrees counter-clockwise.
    double escapement = 0;
};

using CMetaObject = std::variant<std::monostate, QPen, QBrush, CMetaFont>;

// The drawing surface that the records of a metafile are written for, on a painter: its
// coordinate systems, pens, brushes and fonts. Points come in the drawing's own coordinates.
class CMetaCanvas
{
public:
    enum class MapMode { Text = 1, LoMetric, HiMetric, LoEnglish, HiEnglish, Twips, Isotropic, Anisotropic };

    struct State
    {
        MapMode mapMode = MapMode::Text;
        QPointF windowOrigin;
        QSizeF windowExtent{1, 1};
        QPointF viewportOrigin;
        QSizeF viewportExtent{1, 1};
        QTransform world;
        QPointF position;
        QPen pen{Qt::black, 0};
        QBrush brush{Qt::white};
        CMetaFont font;
        QColor textColor = Qt::black;
        QColor backColor = Qt::white;
        bool isOpaque = true;
        int textAlignment = 0;
        Qt::FillRule fillRule = Qt::OddEvenFill;
        bool isClockwise = false;
        // On the painter.
        std::optional<QPainterPath> clip;
    };

    // The device is what the drawing was recorded for; so many of its pixels make a millimetre.
    CMetaCanvas(QPainter& painter, const QTransform& deviceToPainter, const QSizeF& pixelsPerMillimetre);
    ~CMetaCanvas() { m_painter.restore(); }
    Q_DISABLE_COPY(CMetaCanvas)

    State state;
    void Save();
    // How many states back, or, when positive, to which.
    void Restore(int level);

    void Select(const CMetaObject& object);

    enum Style { Stroke = 1, Fill = 2 };
    // While a path is open, shapes become part of it.
    void DrawPath(const QPainterPath& path, int style);
    void DrawPolygon(const QPolygonF& polygon, bool isClosed);
    void LineTo(const QPointF& point);
    void MoveTo(const QPointF& point);
    void CurveTo(const QPolygonF& points);
    enum class Arc { Open, Chord, Pie };
    void DrawArc(const QRectF& box, const QPointF& from, const QPointF& to, Arc kind);

    void BeginPath();
    void EndPath() { m_isPathOpen = false; }
    void CloseFigure() { m_path.closeSubpath(); }
    void FinishPath(int style);

    void IntersectClip(const QPainterPath& path);
    void ExcludeClip(const QRectF& rect);
    void ClipToPath(bool isIntersected);
    void ResetClip();

    // The text is placed by the alignment and squeezed to the width, unless that is 0.
    void DrawText(const QPointF& point, const QString& text, double width);
    void FillRect(const QRectF& rect, const QBrush& brush);
    // The numbers of the raster operations are those of the records.
    void DrawImage(const QRectF& target, const QImage& image, const QRectF& source, quint32 operation);
    void FillByOperation(const QRectF& target, quint32 operation);

private:
    QTransform GetTransform() const;
    QSizeF GetPageScale() const;
    QPen GetScaledPen(const QTransform& transform) const;
    void ApplyClip();

    QPainter& m_painter;
    const QTransform m_base;
    const QSizeF m_pixelsPerMillimetre;
    std::vector<State> m_saved;
    QPainterPath m_path;
    bool m_isPathOpen = false;
};

// Packed bitmap: its header, colour table and pixels. Null when damaged or too large.
QImage ReadDib(const QByteArray& header, const QByteArray& pixels);
// The pixels follow the colour table.
QImage ReadDib(const QByteArray& dib);

// Numbers of pen styles and fields of font records, which both formats share.
QPen MakeMetaPen(quint32 style, double width, quint32 color);
QBrush MakeMetaBrush(quint32 style, quint32 color, quint32 hatch);
CMetaFont MakeMetaFont(double height, int escapement, int weight, bool italic, bool underline, bool strikeOut, const QString& face);
