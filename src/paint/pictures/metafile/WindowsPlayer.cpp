#include "paint/pictures/metafile/WindowsPlayer.h"

#include "paint/pictures/metafile/CMetaCanvas.h"
#include "paint/painter/SystemColors.h"
#include "platform/text/CodePage.h"

#include <algorithm>

namespace {

constexpr int HeaderSize = 18;

enum Record : quint16 {
    SaveState = 0x001E, SetBackMode = 0x0102, SetMapMode = 0x0103, SetPolyFillMode = 0x0106, RestoreState = 0x0127, SelectObject = 0x012D,
    SetTextAlign = 0x012E, DeleteObject = 0x01F0, SetBackColor = 0x0201, SetTextColor = 0x0209, SetWindowOrigin = 0x020B,
    SetWindowExtent = 0x020C, OffsetWindowOrigin = 0x020F, LineTo = 0x0213, MoveTo = 0x0214, Polygon = 0x0324, Polyline = 0x0325,
    ScaleWindowExtent = 0x0410, ExcludeClipRect = 0x0415, IntersectClipRect = 0x0416, Ellipse = 0x0418, Rectangle = 0x041B, TextOut = 0x0521,
    PolyPolygon = 0x0538, RoundRect = 0x061C, Arc = 0x0817, Pie = 0x081A, Chord = 0x0830, DibBitBlt = 0x0940, ExtTextOut = 0x0A32,
    DibStretchBlt = 0x0B41, StretchDib = 0x0F43,
    CreatePalette = 0x00F7, DibPatternBrush = 0x0142, CreatePatternBrush = 0x01F9, CreatePen = 0x02FA, CreateFont = 0x02FB,
    CreateBrush = 0x02FC, CreateRegion = 0x06FF,
};

// Calls the function with each record's kind and arguments.
template<class Function> void ForEachRecord(const QByteArray& data, Function function)
{
    const CRecordReader file(data);
    qint64 position = HeaderSize;
    while (true) {
        CRecordReader head = file.GetPart(position, 6);
        const qint64 size = qint64(head.Read<quint32>()) * 2;
        const quint16 type = head.Read<quint16>();
        CRecordReader record = file.GetPart(position, size);
        if (!head.IsValid() || !record.IsValid() || size < 6 || type == 0)
            return;
        record.Skip(6);
        function(type, record);
        position += size;
    }
}

// Arguments of a call lie in the file from the last to the first: y before x.
QPointF ReadPoint(CRecordReader& record)
{
    const double y = record.Read<qint16>();
    return {double(record.Read<qint16>()), y};
}

QSizeF ReadSize(CRecordReader& record)
{
    const QPointF point = ReadPoint(record);
    return {point.x(), point.y()};
}

QPolygonF ReadPolygon(CRecordReader& record, int count)
{
    QPolygonF points;
    for (int i = 0; i < count && record.GetLeft() >= 4; ++i) {
        const double x = record.Read<qint16>();
        points.append({x, double(record.Read<qint16>())});
    }
    return points;
}

class WindowsPlayer
{
public:
    WindowsPlayer(QPainter& painter, const QRect& bounds, const QRectF& target);

    void Play(quint16 type, CRecordReader record);

private:
    bool PlayState(quint16 type, CRecordReader& record);
    bool PlayObject(quint16 type, CRecordReader& record);
    bool PlayShape(quint16 type, CRecordReader& record);
    void PlayText(CRecordReader& record);
    void PlayExtendedText(CRecordReader& record);
    void PlayBitmap(quint16 type, CRecordReader& record);
    void PlayPolyPolygon(CRecordReader& record);
    CMetaObject ReadObject(quint16 type, CRecordReader& record) const;

    CMetaCanvas m_canvas;
    std::vector<std::optional<CMetaObject>> m_objects;
};

WindowsPlayer::WindowsPlayer(QPainter& painter, const QRect& bounds, const QRectF& target)
    : m_canvas(painter, {}, {1, 1})
{
    CMetaCanvas::State& state = m_canvas.state;
    state.mapMode = CMetaCanvas::MapMode::Anisotropic;
    state.viewportOrigin = target.topLeft();
    state.viewportExtent = target.size();
    state.windowOrigin = bounds.topLeft();
    state.windowExtent = bounds.size();
}

void WindowsPlayer::Play(quint16 type, CRecordReader record)
{
    if (!PlayState(type, record) && !PlayObject(type, record))
        PlayShape(type, record);
}

bool WindowsPlayer::PlayState(quint16 type, CRecordReader& record)
{
    CMetaCanvas::State& state = m_canvas.state;
    const auto readColor = [&] { return QColor(ColorRefToArgb(record.Read<quint32>() & 0xffffff)); };
    switch (type) {
    case SaveState: m_canvas.Save(); break;
    case RestoreState: m_canvas.Restore(record.Read<qint16>()); break;
    case SetBackMode: state.isOpaque = record.Read<quint16>() == 2; break;
    case SetPolyFillMode: state.fillRule = record.Read<quint16>() == 2 ? Qt::WindingFill : Qt::OddEvenFill; break;
    case SetTextAlign: state.textAlignment = record.Read<quint16>(); break;
    case SetTextColor: state.textColor = readColor(); break;
    case SetBackColor: state.backColor = readColor(); break;
    case SetWindowOrigin: state.windowOrigin = ReadPoint(record); break;
    case OffsetWindowOrigin: state.windowOrigin += ReadPoint(record); break;
    case SetWindowExtent: state.windowExtent = ReadSize(record); break;
    case ScaleWindowExtent: {
        const double yParts = record.Read<qint16>();
        const double yTimes = record.Read<qint16>();
        const double xParts = record.Read<qint16>();
        const double xTimes = record.Read<qint16>();
        if (yParts * yTimes * xParts * xTimes != 0)
            state.windowExtent = {state.windowExtent.width() * xTimes / xParts, state.windowExtent.height() * yTimes / yParts};
        break;
    }
    default: return false;
    }
    return true;
}

CMetaObject WindowsPlayer::ReadObject(quint16 type, CRecordReader& record) const
{
    if (type == CreatePen) {
        const quint16 style = record.Read<quint16>();
        const qint16 width = record.Read<qint16>();
        record.Skip(2);
        return MakeMetaPen(style, width, record.Read<quint32>());
    }
    if (type == CreateBrush) {
        const quint16 style = record.Read<quint16>();
        const quint32 color = record.Read<quint32>();
        return MakeMetaBrush(style, color, record.Read<quint16>());
    }
    if (type == DibPatternBrush) {
        record.Skip(4);
        const QImage image = ReadDib(record.ReadBytes(record.GetLeft()));
        return image.isNull() ? QBrush(Qt::gray) : QBrush(image);
    }
    if (type == CreateFont) {
        const qint16 height = record.Read<qint16>();
        record.Skip(2);
        const qint16 escapement = record.Read<qint16>();
        record.Skip(2);
        const qint16 weight = record.Read<qint16>();
        const bool isItalic = record.Read<quint8>();
        const bool isUnderlined = record.Read<quint8>();
        const bool isStruckOut = record.Read<quint8>();
        record.Skip(5);
        QByteArray face = record.ReadBytes(std::min<qint64>(32, record.GetLeft()));
        face.truncate(static_cast<int>(qstrnlen(face.constData(), uint(face.size()))));
        return MakeMetaFont(height, escapement, weight, isItalic, isUnderlined, isStruckOut, CodePage::ToUnicode(face));
    }
    // Takes its place in the table all the same.
    return {};
}

bool WindowsPlayer::PlayObject(quint16 type, CRecordReader& record)
{
    switch (type) {
    case SelectObject:
    case DeleteObject: {
        const quint16 index = record.Read<quint16>();
        if (index >= m_objects.size() || !m_objects[index])
            return true;
        if (type == SelectObject)
            m_canvas.Select(*m_objects[index]);
        else
            m_objects[index].reset();
        return true;
    }
    case CreatePen:
    case CreateBrush:
    case CreateFont:
    case CreatePalette:
    case CreatePatternBrush:
    case DibPatternBrush:
    case CreateRegion: {
        // The first free place.
        auto place = std::find(m_objects.begin(), m_objects.end(), std::nullopt);
        if (place == m_objects.end())
            place = m_objects.emplace(place);
        *place = ReadObject(type, record);
        return true;
    }
    default: return false;
    }
}

void WindowsPlayer::PlayPolyPolygon(CRecordReader& record)
{
    const quint16 polygons = record.Read<quint16>();
    std::vector<quint16> counts(polygons);
    for (quint16& count : counts)
        count = record.Read<quint16>();
    QPainterPath path;
    for (const quint16 count : counts) {
        path.addPolygon(ReadPolygon(record, count));
        path.closeSubpath();
    }
    m_canvas.DrawPath(path, CMetaCanvas::Stroke | CMetaCanvas::Fill);
}

bool WindowsPlayer::PlayShape(quint16 type, CRecordReader& record)
{
    switch (type) {
    case MoveTo: m_canvas.MoveTo(ReadPoint(record)); return true;
    case LineTo: m_canvas.LineTo(ReadPoint(record)); return true;
    case Polygon:
    case Polyline: {
        const quint16 count = record.Read<quint16>();
        m_canvas.DrawPolygon(ReadPolygon(record, count), type == Polygon);
        return true;
    }
    case PolyPolygon: PlayPolyPolygon(record); return true;
    case TextOut: PlayText(record); return true;
    case ExtTextOut: PlayExtendedText(record); return true;
    case DibBitBlt:
    case DibStretchBlt:
    case StretchDib: PlayBitmap(type, record); return true;
    case Ellipse:
    case Rectangle:
    case RoundRect:
    case IntersectClipRect:
    case ExcludeClipRect:
    case Arc:
    case Pie:
    case Chord: break;
    default: return false;
    }

    if (type == Arc || type == Pie || type == Chord) {
        const QPointF to = ReadPoint(record);
        const QPointF from = ReadPoint(record);
        const QPointF corner = ReadPoint(record);
        const QRectF box(ReadPoint(record), corner);
        m_canvas.DrawArc(box.normalized(), from, to, type == Pie ? CMetaCanvas::Arc::Pie : type == Chord ? CMetaCanvas::Arc::Chord : CMetaCanvas::Arc::Open);
        return true;
    }
    const QSizeF corners = type == RoundRect ? ReadSize(record) : QSizeF();
    const QPointF corner = ReadPoint(record);
    const QRectF box(ReadPoint(record), corner);
    QPainterPath path;
    if (type == Ellipse)
        path.addEllipse(box);
    else if (type == RoundRect)
        path.addRoundedRect(box, corners.width() / 2, corners.height() / 2);
    else
        path.addRect(box);
    if (type == IntersectClipRect)
        m_canvas.IntersectClip(path);
    else if (type == ExcludeClipRect)
        m_canvas.ExcludeClip(box);
    else
        m_canvas.DrawPath(path, CMetaCanvas::Stroke | CMetaCanvas::Fill);
    return true;
}

void WindowsPlayer::PlayText(CRecordReader& record)
{
    const quint16 length = record.Read<quint16>();
    const QByteArray text = record.ReadBytes(length);
    record.Skip(length % 2);
    const QPointF point = ReadPoint(record);
    if (record.IsValid())
        m_canvas.DrawText(point, CodePage::ToUnicode(text), 0);
}

void WindowsPlayer::PlayExtendedText(CRecordReader& record)
{
    const QPointF point = ReadPoint(record);
    const quint16 length = record.Read<quint16>();
    const quint16 options = record.Read<quint16>();
    constexpr quint16 Opaque = 2;
    constexpr quint16 Clipped = 4;
    if (options & (Opaque | Clipped)) {
        const QPolygonF corners = ReadPolygon(record, 2);
        if (options & Opaque && corners.size() == 2)
            m_canvas.FillRect(QRectF(corners[0], corners[1]), m_canvas.state.backColor);
    }
    const QByteArray text = record.ReadBytes(length);
    if (text.isEmpty())
        return;
    record.Skip(length % 2);
    double width = 0;
    if (record.GetLeft() >= 2 * length) {
        for (int i = 0; i < length; ++i)
            width += record.Read<qint16>();
    }
    m_canvas.DrawText(point, CodePage::ToUnicode(text), width);
}

void WindowsPlayer::PlayBitmap(quint16 type, CRecordReader& record)
{
    const quint32 operation = record.Read<quint32>();
    if (type == StretchDib)
        record.Skip(2);
    const QSizeF fromSize = type == DibBitBlt ? QSizeF() : ReadSize(record);
    const QPointF from = ReadPoint(record);
    // Without a bitmap a word lies in its place, and the area is filled.
    const bool isFill = type != StretchDib && record.GetLeft() <= 10;
    if (isFill)
        record.Skip(2);
    const QSizeF size = ReadSize(record);
    const QPointF corner = ReadPoint(record);
    const QRectF target(corner, size);
    if (isFill)
        m_canvas.FillByOperation(target, operation);
    else
        m_canvas.DrawImage(target, ReadDib(record.ReadBytes(record.GetLeft())), {from, type == DibBitBlt ? size : fromSize}, operation);
}

} // namespace

std::optional<QRect> ReadWindowsBounds(const QByteArray& data)
{
    CRecordReader header(data);
    const quint16 kind = header.Read<quint16>();
    const quint16 headerWords = header.Read<quint16>();
    if ((kind != 1 && kind != 2) || headerWords != HeaderSize / 2 || data.size() < HeaderSize)
        return {};
    QRect window;
    ForEachRecord(data, [&](quint16 type, CRecordReader record) {
        if (type == SetWindowOrigin)
            window.moveTopLeft(ReadPoint(record).toPoint());
        else if (type == SetWindowExtent && window.isEmpty())
            window.setSize(ReadSize(record).toSize());
    });
    return window;
}

void PlayWindowsMetaFile(const QByteArray& data, const QRect& bounds, QPainter& painter, const QRectF& target)
{
    WindowsPlayer player(painter, bounds, target);
    ForEachRecord(data, [&](quint16 type, const CRecordReader& record) { player.Play(type, record); });
}
