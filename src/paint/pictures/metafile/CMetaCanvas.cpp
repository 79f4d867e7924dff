#include "paint/pictures/metafile/CMetaCanvas.h"

#include "paint/painter/PenAndBrush.h"

#include <QFontMetricsF>

#include <cmath>

namespace {

// What lies further away is damaged, not drawn.
constexpr double CoordinateLimit = 1e7;
constexpr double MaxPenWidth = 10000;
constexpr int MaxSavedStates = 256;
constexpr int FontPixels = 64;
constexpr qint64 MaxImagePixels = 64 * 1024 * 1024;

enum RasterOperation : quint32 {
    SourceCopy = 0xCC0020,
    SourceAnd = 0x8800C6,
    SourceOr = 0xEE0086,
    SourceInvert = 0x660046,
    PatternCopy = 0xF00021,
    Blackness = 0x000042,
    Whiteness = 0xFF0062,
};

enum TextAlignment { UpdatePosition = 1, Right = 2, Center = 6, Bottom = 8, Baseline = 24 };

bool IsDrawable(const QRectF& rect)
{
    for (const double edge : {rect.left(), rect.top(), rect.right(), rect.bottom()}) {
        if (!(std::abs(edge) < CoordinateLimit))
            return false;
    }
    return true;
}

double Length(double x, double y)
{
    return std::sqrt(x * x + y * y);
}

double GetVerticalScale(const QTransform& transform)
{
    return Length(transform.m21(), transform.m22());
}

double GetHorizontalScale(const QTransform& transform)
{
    return Length(transform.m11(), transform.m12());
}

// Combining by AND keeps what lies under white, by OR what lies under black.
QImage MakeTransparent(const QImage& image, QRgb color)
{
    QImage result = image.convertToFormat(QImage::Format_ARGB32);
    for (int y = 0; y < result.height(); ++y) {
        auto* line = reinterpret_cast<QRgb*>(result.scanLine(y));
        for (int x = 0; x < result.width(); ++x) {
            if ((line[x] | 0xff000000) == color)
                line[x] = 0;
        }
    }
    return result;
}

} // namespace

CMetaCanvas::CMetaCanvas(QPainter& painter, const QTransform& deviceToPainter, const QSizeF& pixelsPerMillimetre)
    : m_painter(painter), m_base(deviceToPainter), m_pixelsPerMillimetre(pixelsPerMillimetre)
{
    m_painter.setRenderHint(QPainter::Antialiasing);
    m_painter.setRenderHint(QPainter::SmoothPixmapTransform);
    m_painter.save();
}

void CMetaCanvas::Save()
{
    if (m_saved.size() < MaxSavedStates)
        m_saved.push_back(state);
}

void CMetaCanvas::Restore(int level)
{
    const int index = level < 0 ? int(m_saved.size()) + level : level - 1;
    if (index < 0 || index >= int(m_saved.size()))
        return;
    state = m_saved[index];
    m_saved.resize(index);
    ApplyClip();
}

void CMetaCanvas::Select(const CMetaObject& object)
{
    if (const auto* pen = std::get_if<QPen>(&object))
        state.pen = *pen;
    else if (const auto* brush = std::get_if<QBrush>(&object))
        state.brush = *brush;
    else if (const auto* font = std::get_if<CMetaFont>(&object))
        state.font = *font;
}

QSizeF CMetaCanvas::GetPageScale() const
{
    // Units a millimetre; their y runs upwards.
    const auto metric = [this](double units) {
        return QSizeF(m_pixelsPerMillimetre.width() / units, -m_pixelsPerMillimetre.height() / units);
    };
    switch (state.mapMode) {
    case MapMode::LoMetric: return metric(10);
    case MapMode::HiMetric: return metric(100);
    case MapMode::LoEnglish: return metric(100 / 25.4);
    case MapMode::HiEnglish: return metric(1000 / 25.4);
    case MapMode::Twips: return metric(1440 / 25.4);
    case MapMode::Isotropic:
    case MapMode::Anisotropic:
        if (state.windowExtent.width() != 0 && state.windowExtent.height() != 0)
            return {state.viewportExtent.width() / state.windowExtent.width(), state.viewportExtent.height() / state.windowExtent.height()};
        break;
    case MapMode::Text: break;
    }
    return {1, 1};
}

QTransform CMetaCanvas::GetTransform() const
{
    const QSizeF scale = GetPageScale();
    const QTransform page(scale.width(), 0, 0, scale.height(), state.viewportOrigin.x() - state.windowOrigin.x() * scale.width(),
        state.viewportOrigin.y() - state.windowOrigin.y() * scale.height());
    return state.world * page * m_base;
}

QPen CMetaCanvas::GetScaledPen(const QTransform& transform) const
{
    QPen pen = state.pen;
    pen.setWidthF(qBound(0.0, pen.widthF() * std::sqrt(std::abs(transform.determinant())), MaxPenWidth));
    return pen;
}

void CMetaCanvas::DrawPath(const QPainterPath& path, int style)
{
    if (m_isPathOpen) {
        m_path.addPath(path);
        return;
    }
    const QTransform transform = GetTransform();
    QPainterPath shape = transform.map(path);
    if (!IsDrawable(shape.controlPointRect()))
        return;
    shape.setFillRule(state.fillRule);
    m_painter.setPen(style & Stroke ? GetScaledPen(transform) : QPen(Qt::NoPen));
    m_painter.setBrush(style & Fill ? state.brush : QBrush());
    m_painter.drawPath(shape);
}

void CMetaCanvas::DrawPolygon(const QPolygonF& polygon, bool isClosed)
{
    QPainterPath path;
    path.addPolygon(polygon);
    if (isClosed)
        path.closeSubpath();
    DrawPath(path, isClosed ? Stroke | Fill : Stroke);
}

void CMetaCanvas::MoveTo(const QPointF& point)
{
    state.position = point;
    if (m_isPathOpen)
        m_path.moveTo(point);
}

void CMetaCanvas::LineTo(const QPointF& point)
{
    if (m_isPathOpen)
        m_path.lineTo(point);
    else
        DrawPolygon(QPolygonF(QVector<QPointF>{state.position, point}), false);
    state.position = point;
}

void CMetaCanvas::CurveTo(const QPolygonF& points)
{
    QPainterPath path(state.position);
    QPainterPath& curve = m_isPathOpen ? m_path : path;
    for (int i = 0; i + 2 < points.size(); i += 3) {
        curve.cubicTo(points[i], points[i + 1], points[i + 2]);
        state.position = points[i + 2];
    }
    if (!m_isPathOpen)
        DrawPath(path, Stroke);
}

void CMetaCanvas::DrawArc(const QRectF& box, const QPointF& from, const QPointF& to, Arc kind)
{
    if (box.width() == 0 || box.height() == 0)
        return;
    const auto angleOf = [&](const QPointF& point) {
        const QPointF ray = point - box.center();
        return std::atan2(-ray.y() / box.height(), ray.x() / box.width()) * 180 / M_PI;
    };
    const double start = angleOf(from);
    double sweep = std::fmod(angleOf(to) - start + 720, 360);
    // The records mean the direction that is seen.
    const bool isMirrored = GetTransform().determinant() < 0;
    if (state.isClockwise != isMirrored)
        sweep -= 360;
    if (sweep == 0)
        sweep = 360;

    QPainterPath path;
    if (kind == Arc::Pie)
        path.moveTo(box.center());
    else
        path.arcMoveTo(box, start);
    path.arcTo(box, start, sweep);
    if (kind != Arc::Open)
        path.closeSubpath();
    DrawPath(path, kind == Arc::Open ? Stroke : Stroke | Fill);
}

void CMetaCanvas::BeginPath()
{
    m_path = QPainterPath(state.position);
    m_isPathOpen = true;
}

void CMetaCanvas::FinishPath(int style)
{
    m_isPathOpen = false;
    DrawPath(m_path, style);
    m_path = {};
}

void CMetaCanvas::ApplyClip()
{
    m_painter.restore();
    m_painter.save();
    if (state.clip)
        m_painter.setClipPath(*state.clip, Qt::IntersectClip);
}

void CMetaCanvas::IntersectClip(const QPainterPath& path)
{
    const QPainterPath clip = GetTransform().map(path);
    if (!IsDrawable(clip.controlPointRect()))
        return;
    state.clip = state.clip ? state.clip->intersected(clip) : clip;
    ApplyClip();
}

void CMetaCanvas::ExcludeClip(const QRectF& rect)
{
    QPainterPath hole;
    hole.addRect(rect);
    hole = GetTransform().map(hole);
    if (!IsDrawable(hole.controlPointRect()))
        return;
    QPainterPath all;
    all.addRect(-CoordinateLimit, -CoordinateLimit, 2 * CoordinateLimit, 2 * CoordinateLimit);
    state.clip = state.clip.value_or(all).subtracted(hole);
    ApplyClip();
}

void CMetaCanvas::ClipToPath(bool isIntersected)
{
    m_isPathOpen = false;
    if (!isIntersected)
        state.clip.reset();
    IntersectClip(m_path);
    m_path = {};
}

void CMetaCanvas::ResetClip()
{
    state.clip.reset();
    ApplyClip();
}

void CMetaCanvas::DrawText(const QPointF& point, const QString& text, double width)
{
    QFont font = state.font.font;
    font.setPixelSize(FontPixels);
    const QFontMetricsF metrics(font);
    const double ownHeight = state.font.height < 0 ? FontPixels : metrics.height();
    const double height = state.font.height != 0 ? std::abs(state.font.height) : 12;

    const QTransform transform = GetTransform();
    const double scaleY = height / ownHeight * GetVerticalScale(transform);
    const double advance = metrics.horizontalAdvance(text);
    const double wanted = width * GetHorizontalScale(transform);
    // A stand-in font takes the room that the recorded one had.
    const double scaleX = wanted > 0 && advance > 0 ? wanted / advance : height / ownHeight * GetHorizontalScale(transform);

    const bool updatesPosition = state.textAlignment & UpdatePosition;
    const QPointF origin = transform.map(updatesPosition ? state.position : point);
    if (!IsDrawable({origin, origin}) || !(scaleX > 0 && scaleX < CoordinateLimit && scaleY > 0 && scaleY < CoordinateLimit))
        return;

    const int horizontal = state.textAlignment & Center;
    const int vertical = state.textAlignment & Baseline;
    const double x = horizontal == Center ? -advance / 2 : horizontal == Right ? -advance : 0;
    const double y = vertical == Baseline ? 0 : vertical == Bottom ? -metrics.descent() : metrics.ascent();

    m_painter.save();
    m_painter.translate(origin);
    m_painter.rotate(std::atan2(transform.m12(), transform.m11()) * 180 / M_PI - state.font.escapement);
    m_painter.scale(scaleX, scaleY);
    if (state.isOpaque)
        m_painter.fillRect(QRectF(x, y - metrics.ascent(), advance, metrics.height()), state.backColor);
    m_painter.setFont(font);
    m_painter.setPen(state.textColor);
    m_painter.drawText(QPointF(x, y), text);
    m_painter.restore();

    if (updatesPosition)
        state.position.rx() += width > 0 ? width : advance * height / ownHeight;
}

void CMetaCanvas::FillRect(const QRectF& rect, const QBrush& brush)
{
    const QRectF area = GetTransform().mapRect(rect);
    if (IsDrawable(area))
        m_painter.fillRect(area, brush);
}

void CMetaCanvas::FillByOperation(const QRectF& target, quint32 operation)
{
    if (operation == PatternCopy)
        FillRect(target, state.brush);
    else if (operation == Blackness)
        FillRect(target, Qt::black);
    else if (operation == Whiteness)
        FillRect(target, Qt::white);
}

void CMetaCanvas::DrawImage(const QRectF& target, const QImage& image, const QRectF& source, quint32 operation)
{
    const QTransform transform = GetTransform();
    const QRectF area = transform.mapRect(target);
    if (image.isNull() || !IsDrawable(area))
        return;
    const bool isFlippedX = (target.width() < 0) != (transform.m11() < 0);
    const bool isFlippedY = (target.height() < 0) != (transform.m22() < 0);

    QImage picture = image.copy(source.toAlignedRect() & image.rect()).mirrored(isFlippedX, isFlippedY);
    if (operation == SourceAnd)
        picture = MakeTransparent(picture, qRgb(255, 255, 255));
    else if (operation == SourceOr || operation == SourceInvert)
        picture = MakeTransparent(picture, qRgb(0, 0, 0));
    m_painter.drawImage(area.normalized(), picture);
}

QImage ReadDib(const QByteArray& header, const QByteArray& pixels)
{
    CRecordReader reader(header);
    const quint32 headerSize = reader.Read<quint32>();
    const bool isCore = headerSize == 12;
    const qint64 width = isCore ? reader.Read<quint16>() : reader.Read<qint32>();
    const qint64 height = isCore ? reader.Read<quint16>() : reader.Read<qint32>();
    if (!reader.IsValid() || width <= 0 || height == 0 || width * std::abs(height) > MaxImagePixels)
        return {};

    // The file header that Qt's reader wants.
    constexpr int FileHeaderSize = 14;
    QByteArray file(FileHeaderSize, '\0');
    file[0] = 'B';
    file[1] = 'M';
    qToLittleEndian<quint32>(FileHeaderSize + header.size() + pixels.size(), file.data() + 2);
    qToLittleEndian<quint32>(FileHeaderSize + header.size(), file.data() + 10);
    return QImage::fromData(file + header + pixels, "BMP");
}

QImage ReadDib(const QByteArray& dib)
{
    CRecordReader reader(dib);
    const quint32 headerSize = reader.Read<quint32>();
    if (headerSize == 12) {
        reader.Skip(6);
        const int depth = reader.Read<quint16>();
        const int split = 12 + (depth <= 8 ? 3 << depth : 0);
        return ReadDib(dib.left(split), dib.mid(split));
    }
    reader.Skip(10);
    const int depth = reader.Read<quint16>();
    const quint32 compression = reader.Read<quint32>();
    reader.Skip(12);
    quint32 colors = reader.Read<quint32>();
    if (!reader.IsValid() || headerSize > quint32(dib.size()) || colors > 256)
        return {};
    if (colors == 0 && depth <= 8)
        colors = 1u << depth;
    constexpr quint32 BitFields = 3;
    const int masks = headerSize == 40 && compression == BitFields ? 12 : 0;
    const int split = static_cast<int>(headerSize + masks + 4 * colors);
    return ReadDib(dib.left(split), dib.mid(split));
}

QPen MakeMetaPen(quint32 style, double width, quint32 color)
{
    // As in a PenWord, but for the order of styles, caps and joins.
    constexpr Qt::PenCapStyle Caps[] = {Qt::RoundCap, Qt::SquareCap, Qt::FlatCap, Qt::FlatCap};
    constexpr Qt::PenJoinStyle Joins[] = {Qt::RoundJoin, Qt::BevelJoin, Qt::MiterJoin, Qt::MiterJoin};
    Qt::PenStyle line = WindowsPenStyleToQt(style);
    if (line == Qt::CustomDashLine)
        line = Qt::SolidLine;
    return QPen(QColor(ColorRefToArgb(color & 0xffffff)), width, line, Caps[style >> 8 & 3], Joins[style >> 12 & 3]);
}

QBrush MakeMetaBrush(quint32 style, quint32 color, quint32 hatch)
{
    QBrush brush;
    SetBrushFromLogBrush(brush, {static_cast<int>(style), ColorRefToArgb(color & 0xffffff), static_cast<int>(hatch)});
    return brush;
}

CMetaFont MakeMetaFont(double height, int escapement, int weight, bool italic, bool underline, bool strikeOut, const QString& face)
{
    CMetaFont result;
    result.font.setFamily(face);
    result.font.setBold(weight >= 600);
    result.font.setItalic(italic);
    result.font.setUnderline(underline);
    result.font.setStrikeOut(strikeOut);
    result.height = height;
    result.escapement = escapement / 10.0;
    return result;
}
