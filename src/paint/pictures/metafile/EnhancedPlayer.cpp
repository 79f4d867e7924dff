#include "paint/pictures/metafile/EnhancedPlayer.h"

#include "paint/pictures/metafile/CMetaCanvas.h"
#include "paint/painter/PenAndBrush.h"
#include "platform/text/CodePage.h"

#include <array>
#include <cmath>

namespace {

constexpr quint32 Signature = 0x464D4520;

enum Record : quint32 {
    Header = 1, PolyBezier, Polygon, Polyline, PolyBezierTo, PolylineTo, PolyPolyline, PolyPolygon, SetWindowExtent, SetWindowOrigin,
    SetViewportExtent, SetViewportOrigin, SetBrushOrigin, EndOfFile, SetPixel, SetMapperFlags, SetMapMode, SetBackMode, SetPolyFillMode,
    SetRasterMode, SetStretchMode, SetTextAlign, SetColorAdjustment, SetTextColor, SetBackColor, OffsetClip, MoveTo, SetMetaRegion,
    ExcludeClipRect, IntersectClipRect, ScaleViewportExtent, ScaleWindowExtent, SaveState, RestoreState, SetWorldTransform,
    ModifyWorldTransform, SelectObject, CreatePen, CreateBrush, DeleteObject, AngleArc, Ellipse, Rectangle, RoundRect, Arc, Chord, Pie,
    LineTo = 54, ArcTo, PolyDraw, SetArcDirection, SetMiterLimit, BeginPath, EndPath, CloseFigure, FillPath, StrokeAndFillPath, StrokePath,
    FlattenPath, WidenPath, SelectClipPath, AbortPath,
    SelectClipRegion = 75, BitBlt, StretchBlt, MaskBlt, PlgBlt, SetDibToDevice, StretchDib, CreateFont, TextOutA, TextOutW,
    PolyBezier16, Polygon16, Polyline16, PolyBezierTo16, PolylineTo16, PolyPolyline16, PolyPolygon16,
    ExtendedPen = 95, AlphaBlend = 114, TransparentBlt = 116,
};

QRectF ToRectF(const QPointF& from, const QPointF& to)
{
    return {from, to};
}

class EnhancedPlayer
{
public:
    EnhancedPlayer(const QByteArray& data, QPainter& painter, const CEnhancedHeader& header, const QTransform& base);

    void Play();

private:
    bool PlayRecord(quint32 type, CRecordReader record);
    bool PlayMapping(quint32 type, CRecordReader& record);
    bool PlayState(quint32 type, CRecordReader& record);
    bool PlayObject(quint32 type, CRecordReader& record);
    bool PlayPoints(quint32 type, CRecordReader& record);
    bool PlayShape(quint32 type, CRecordReader& record);
    bool PlayPath(quint32 type, CRecordReader& record);
    void PlayText(CRecordReader record, bool isWide);
    void PlayBitmap(quint32 type, CRecordReader record);
    void PlayPolyPolygon(CRecordReader& record, bool isShort, bool isClosed);

    QPointF ReadPoint(CRecordReader& record)
    {
        const double x = record.Read<qint32>();
        return {x, double(record.Read<qint32>())};
    }
    QSizeF ReadSize(CRecordReader& record)
    {
        const QPointF point = ReadPoint(record);
        return {point.x(), point.y()};
    }
    QPolygonF ReadPoints(CRecordReader& record, quint32 count, bool isShort);
    QTransform ReadTransform(CRecordReader& record);
    CMetaObject GetStockObject(quint32 index) const;

    CRecordReader m_data;
    CMetaCanvas m_canvas;
    std::vector<CMetaObject> m_objects;
};

EnhancedPlayer::EnhancedPlayer(const QByteArray& data, QPainter& painter, const CEnhancedHeader& header, const QTransform& base)
    : m_data(data), m_canvas(painter, base, {header.devicePixels.width() / header.deviceMillimetres.width(), header.devicePixels.height() / header.deviceMillimetres.height()})
{
    CRecordReader reader(data);
    reader.Skip(56);
    m_objects.resize(reader.Read<quint16>() + 1u);
}

void EnhancedPlayer::Play()
{
    qint64 position = 0;
    while (true) {
        CRecordReader head = m_data.GetPart(position, 8);
        const quint32 type = head.Read<quint32>();
        const quint32 size = head.Read<quint32>();
        CRecordReader record = m_data.GetPart(position, size);
        if (!head.IsValid() || !record.IsValid() || size < 8 || type == EndOfFile)
            return;
        record.Skip(8);
        PlayRecord(type, record);
        position += size;
    }
}

bool EnhancedPlayer::PlayRecord(quint32 type, CRecordReader record)
{
    return PlayMapping(type, record) || PlayState(type, record) || PlayObject(type, record) || PlayPoints(type, record)
        || PlayShape(type, record) || PlayPath(type, record);
}

QPolygonF EnhancedPlayer::ReadPoints(CRecordReader& record, quint32 count, bool isShort)
{
    QPolygonF points;
    if (count > record.GetLeft() / (isShort ? 4 : 8))
        return points;
    points.reserve(static_cast<int>(count));
    for (quint32 i = 0; i < count; ++i) {
        if (isShort) {
            const double x = record.Read<qint16>();
            points.append({x, double(record.Read<qint16>())});
        } else {
            points.append(ReadPoint(record));
        }
    }
    return points;
}

QTransform EnhancedPlayer::ReadTransform(CRecordReader& record)
{
    std::array<double, 6> m{};
    for (double& value : m) {
        value = record.Read<float>();
        if (!std::isfinite(value))
            return {};
    }
    return {m[0], m[1], m[2], m[3], m[4], m[5]};
}

bool EnhancedPlayer::PlayMapping(quint32 type, CRecordReader& record)
{
    CMetaCanvas::State& state = m_canvas.state;
    const auto scale = [&](QSizeF& extent) {
        const double xTimes = record.Read<qint32>();
        const double xParts = record.Read<qint32>();
        const double yTimes = record.Read<qint32>();
        const double yParts = record.Read<qint32>();
        if (xTimes * xParts * yTimes * yParts != 0)
            extent = {extent.width() * xTimes / xParts, extent.height() * yTimes / yParts};
    };
    switch (type) {
    case SetWindowExtent: state.windowExtent = ReadSize(record); break;
    case SetWindowOrigin: state.windowOrigin = ReadPoint(record); break;
    case SetViewportExtent: state.viewportExtent = ReadSize(record); break;
    case SetViewportOrigin: state.viewportOrigin = ReadPoint(record); break;
    case ScaleViewportExtent: scale(state.viewportExtent); break;
    case ScaleWindowExtent: scale(state.windowExtent); break;
    case SetMapMode: state.mapMode = static_cast<CMetaCanvas::MapMode>(record.Read<quint32>()); break;
    case SetWorldTransform: state.world = ReadTransform(record); break;
    case ModifyWorldTransform: {
        const QTransform change = ReadTransform(record);
        enum { Identity = 1, MultiplyLeft, MultiplyRight, Set };
        switch (record.Read<quint32>()) {
        case Identity: state.world = {}; break;
        case MultiplyLeft: state.world = change * state.world; break;
        case MultiplyRight: state.world *= change; break;
        case Set: state.world = change; break;
        }
        break;
    }
    default: return false;
    }
    return true;
}

bool EnhancedPlayer::PlayState(quint32 type, CRecordReader& record)
{
    CMetaCanvas::State& state = m_canvas.state;
    const auto readColor = [&] { return QColor(ColorRefToArgb(record.Read<quint32>() & 0xffffff)); };
    switch (type) {
    case SetBackMode: state.isOpaque = record.Read<quint32>() == 2; break;
    case SetPolyFillMode: state.fillRule = record.Read<quint32>() == 2 ? Qt::WindingFill : Qt::OddEvenFill; break;
    case SetTextAlign: state.textAlignment = record.Read<qint32>(); break;
    case SetTextColor: state.textColor = readColor(); break;
    case SetBackColor: state.backColor = readColor(); break;
    case SetArcDirection: state.isClockwise = record.Read<quint32>() == 2; break;
    case SetMiterLimit: state.pen.setMiterLimit(record.Read<quint32>()); break;
    case SaveState: m_canvas.Save(); break;
    case RestoreState: m_canvas.Restore(record.Read<qint32>()); break;
    default: return false;
    }
    return true;
}

CMetaObject EnhancedPlayer::GetStockObject(quint32 index) const
{
    constexpr quint32 FirstPen = 6;
    constexpr quint32 FirstFont = 10;
    if (index < FirstPen) {
        QBrush brush;
        SetStockBrush(brush, static_cast<StockBrush>(index));
        return brush;
    }
    if (index < FirstFont) {
        QPen pen;
        SetStockPen(pen, static_cast<StockPen>(index));
        pen.setWidth(0);
        return pen;
    }
    return MakeMetaFont(-12, 0, 400, false, false, false, QStringLiteral("Arial"));
}

bool EnhancedPlayer::PlayObject(quint32 type, CRecordReader& record)
{
    constexpr quint32 StockMark = 0x80000000;
    if (type != SelectObject && type != DeleteObject && type != CreatePen && type != CreateBrush && type != CreateFont && type != ExtendedPen)
        return false;
    const quint32 index = record.Read<quint32>();
    if (type == SelectObject && index & StockMark) {
        m_canvas.Select(GetStockObject(index & ~StockMark));
        return true;
    }
    if (index >= m_objects.size())
        return true;

    CMetaObject& object = m_objects[index];
    if (type == SelectObject) {
        m_canvas.Select(object);
    } else if (type == DeleteObject) {
        object = {};
    } else if (type == CreatePen) {
        const quint32 style = record.Read<quint32>();
        const qint32 width = record.Read<qint32>();
        record.Skip(4);
        object = MakeMetaPen(style, width, record.Read<quint32>());
    } else if (type == ExtendedPen) {
        record.Skip(16);
        const quint32 style = record.Read<quint32>();
        const quint32 width = record.Read<quint32>();
        record.Skip(4);
        constexpr quint32 Geometric = 0x10000;
        object = MakeMetaPen(style, style & Geometric ? width : 0, record.Read<quint32>());
    } else if (type == CreateBrush) {
        const quint32 style = record.Read<quint32>();
        const quint32 color = record.Read<quint32>();
        object = MakeMetaBrush(style, color, record.Read<quint32>());
    } else {
        const qint32 height = record.Read<qint32>();
        record.Skip(4);
        const qint32 escapement = record.Read<qint32>();
        record.Skip(4);
        const qint32 weight = record.Read<qint32>();
        const bool isItalic = record.Read<quint8>();
        const bool isUnderlined = record.Read<quint8>();
        const bool isStruckOut = record.Read<quint8>();
        record.Skip(5);
        QString face;
        for (char16_t character = record.Read<quint16>(); character != 0 && face.size() < 32; character = record.Read<quint16>())
            face += QChar(character);
        object = MakeMetaFont(height, escapement, weight, isItalic, isUnderlined, isStruckOut, face);
    }
    return true;
}

void EnhancedPlayer::PlayPolyPolygon(CRecordReader& record, bool isShort, bool isClosed)
{
    const quint32 polygons = record.Read<quint32>();
    record.Skip(4);
    if (polygons > record.GetLeft() / 4)
        return;
    std::vector<quint32> counts(polygons);
    for (quint32& count : counts)
        count = record.Read<quint32>();
    QPainterPath path;
    for (const quint32 count : counts) {
        path.addPolygon(ReadPoints(record, count, isShort));
        if (isClosed)
            path.closeSubpath();
    }
    m_canvas.DrawPath(path, isClosed ? CMetaCanvas::Stroke | CMetaCanvas::Fill : CMetaCanvas::Stroke);
}

bool EnhancedPlayer::PlayPoints(quint32 type, CRecordReader& record)
{
    const bool isShort = type >= PolyBezier16 && type <= PolyPolygon16;
    // The records with 16-bit points follow in the same order.
    const quint32 kind = isShort ? type - PolyBezier16 + PolyBezier : type;
    if (kind < PolyBezier || kind > PolyPolygon)
        return false;
    record.Skip(16);
    if (kind == PolyPolyline || kind == PolyPolygon) {
        PlayPolyPolygon(record, isShort, kind == PolyPolygon);
        return true;
    }
    const quint32 count = record.Read<quint32>();
    const QPolygonF points = ReadPoints(record, count, isShort);
    if (points.isEmpty())
        return true;
    switch (kind) {
    case Polygon: m_canvas.DrawPolygon(points, true); break;
    case Polyline: m_canvas.DrawPolygon(points, false); break;
    case PolylineTo:
        for (const QPointF& point : points)
            m_canvas.LineTo(point);
        break;
    case PolyBezierTo: m_canvas.CurveTo(points); break;
    case PolyBezier: {
        const QPointF position = m_canvas.state.position;
        m_canvas.MoveTo(points.first());
        m_canvas.CurveTo(points.mid(1));
        m_canvas.state.position = position;
        break;
    }
    }
    return true;
}

bool EnhancedPlayer::PlayShape(quint32 type, CRecordReader& record)
{
    constexpr int Whole = CMetaCanvas::Stroke | CMetaCanvas::Fill;
    switch (type) {
    case MoveTo: m_canvas.MoveTo(ReadPoint(record)); return true;
    case LineTo: m_canvas.LineTo(ReadPoint(record)); return true;
    case TextOutA:
    case TextOutW: PlayText(record, type == TextOutW); return true;
    case BitBlt:
    case StretchBlt:
    case AlphaBlend:
    case TransparentBlt:
    case SetDibToDevice:
    case StretchDib: PlayBitmap(type, record); return true;
    case Ellipse:
    case Rectangle:
    case RoundRect:
    case Arc:
    case ArcTo:
    case Chord:
    case Pie:
    case IntersectClipRect:
    case ExcludeClipRect: break;
    default: return false;
    }

    const QPointF corner = ReadPoint(record);
    const QRectF box = ToRectF(corner, ReadPoint(record));
    QPainterPath path;
    switch (type) {
    case Ellipse: path.addEllipse(box); break;
    case RoundRect: {
        const QSizeF corners = ReadSize(record);
        path.addRoundedRect(box, corners.width() / 2, corners.height() / 2);
        break;
    }
    case ExcludeClipRect: m_canvas.ExcludeClip(box); return true;
    case Rectangle:
    case IntersectClipRect: path.addRect(box); break;
    default: {
        const QPointF from = ReadPoint(record);
        const QPointF to = ReadPoint(record);
        m_canvas.DrawArc(box.normalized(), from, to, type == Pie ? CMetaCanvas::Arc::Pie : type == Chord ? CMetaCanvas::Arc::Chord : CMetaCanvas::Arc::Open);
        if (type == ArcTo)
            m_canvas.state.position = to;
        return true;
    }
    }
    if (type == IntersectClipRect)
        m_canvas.IntersectClip(path);
    else
        m_canvas.DrawPath(path, Whole);
    return true;
}

bool EnhancedPlayer::PlayPath(quint32 type, CRecordReader& record)
{
    switch (type) {
    case BeginPath: m_canvas.BeginPath(); break;
    case EndPath: m_canvas.EndPath(); break;
    case CloseFigure: m_canvas.CloseFigure(); break;
    case FillPath: m_canvas.FinishPath(CMetaCanvas::Fill); break;
    case StrokePath: m_canvas.FinishPath(CMetaCanvas::Stroke); break;
    case StrokeAndFillPath: m_canvas.FinishPath(CMetaCanvas::Stroke | CMetaCanvas::Fill); break;
    case AbortPath: m_canvas.FinishPath(0); break;
    case SelectClipPath: m_canvas.ClipToPath(record.Read<quint32>() != 5); break;
    case SelectClipRegion:
        // Without a region the clip ends; others are too rare to read.
        if (record.Read<quint32>() == 0)
            m_canvas.ResetClip();
        break;
    default: return false;
    }
    return true;
}

void EnhancedPlayer::PlayText(CRecordReader record, bool isWide)
{
    const CRecordReader whole = record;
    record.Skip(16 + 4 + 8);
    const QPointF point = ReadPoint(record);
    const quint32 length = record.Read<quint32>();
    const quint32 textOffset = record.Read<quint32>();
    const quint32 options = record.Read<quint32>();
    const QPointF corner = ReadPoint(record);
    const QRectF box = ToRectF(corner, ReadPoint(record));
    const quint32 widthsOffset = record.Read<quint32>();

    constexpr quint32 Opaque = 2;
    if (options & Opaque)
        m_canvas.FillRect(box, m_canvas.state.backColor);
    CRecordReader text = whole.GetPart(textOffset, qint64(length) * (isWide ? 2 : 1));
    const QByteArray bytes = text.ReadBytes(text.GetSize());
    if (!text.IsValid() || bytes.isEmpty())
        return;
    CRecordReader widths = whole.GetPart(widthsOffset, qint64(length) * 4);
    double width = 0;
    for (quint32 i = 0; i < length && widthsOffset && widths.IsValid(); ++i)
        width += widths.Read<quint32>();
    const QString string = isWide ? ToQString(reinterpret_cast<const ZnChar*>(bytes.constData()), int(length))
                                  : CodePage::ToUnicode(bytes);
    m_canvas.DrawText(point, string, widths.IsValid() ? width : 0);
}

void EnhancedPlayer::PlayBitmap(quint32 type, CRecordReader record)
{
    const CRecordReader whole = record;
    record.Skip(16);
    const QPointF corner = ReadPoint(record);
    QSizeF size;
    QPointF from;
    QSizeF fromSize;
    quint32 operation = 0xCC0020;
    if (type == StretchDib || type == SetDibToDevice) {
        from = ReadPoint(record);
        fromSize = ReadSize(record);
    } else {
        size = ReadSize(record);
        operation = record.Read<quint32>();
        from = ReadPoint(record);
        record.Skip(24 + 4 + 4);
    }
    const quint32 headerOffset = record.Read<quint32>();
    const quint32 headerSize = record.Read<quint32>();
    const quint32 pixelsOffset = record.Read<quint32>();
    const quint32 pixelsSize = record.Read<quint32>();
    if (type == StretchDib) {
        record.Skip(4);
        operation = record.Read<quint32>();
        size = ReadSize(record);
    } else if (type == SetDibToDevice) {
        size = fromSize;
    } else {
        fromSize = type == BitBlt ? size : ReadSize(record);
    }

    if (headerSize == 0) {
        m_canvas.FillByOperation({corner, size}, operation);
        return;
    }
    if (type == AlphaBlend || type == TransparentBlt)
        operation = 0xCC0020;
    CRecordReader header = whole.GetPart(headerOffset, headerSize);
    CRecordReader pixels = whole.GetPart(pixelsOffset, pixelsSize);
    if (header.IsValid() && pixels.IsValid())
        m_canvas.DrawImage({corner, size}, ReadDib(header.ReadBytes(headerSize), pixels.ReadBytes(pixelsSize)), {from, fromSize}, operation);
}

} // namespace

std::optional<CEnhancedHeader> ReadEnhancedHeader(const QByteArray& data)
{
    CRecordReader reader(data);
    const bool isHeader = reader.Read<quint32>() == Header;
    reader.Skip(4 + 16);
    const int left = reader.Read<qint32>();
    const int top = reader.Read<qint32>();
    const int right = reader.Read<qint32>();
    const int bottom = reader.Read<qint32>();
    if (reader.Read<quint32>() != Signature || !isHeader)
        return {};
    reader.Skip(28);
    CEnhancedHeader header;
    header.frame = {left, top, right - left, bottom - top};
    header.devicePixels.rwidth() = reader.Read<qint32>();
    header.devicePixels.rheight() = reader.Read<qint32>();
    header.deviceMillimetres.rwidth() = reader.Read<qint32>();
    header.deviceMillimetres.rheight() = reader.Read<qint32>();
    if (!reader.IsValid() || header.devicePixels.isEmpty() || header.deviceMillimetres.isEmpty())
        return {};
    return header;
}

void PlayEnhancedMetaFile(const QByteArray& data, QPainter& painter, const QRectF& target)
{
    const auto header = ReadEnhancedHeader(data);
    if (!header || header->frame.isEmpty())
        return;
    // Pixels of the recorded device, and from them to the target.
    const double scaleX = header->devicePixels.width() / header->deviceMillimetres.width() / 100;
    const double scaleY = header->devicePixels.height() / header->deviceMillimetres.height() / 100;
    const QRect& frame = header->frame;
    QTransform base;
    base.translate(target.left(), target.top());
    base.scale(target.width() / (frame.width() * scaleX), target.height() / (frame.height() * scaleY));
    base.translate(-frame.left() * scaleX, -frame.top() * scaleY);
    EnhancedPlayer(data, painter, *header, base).Play();
}
