#include "report/output/preview/CPreviewPaintEngine.h"

#include <QPainter>
#include <QPainterPath>

CPreviewPaintEngine::CPreviewPaintEngine(const QPrinter& printer)
    : QPaintEngine(PaintEngineFeatures(AllFeatures) & ~ObjectBoundingModeGradients), m_printer(printer)
{
}

CPreviewPaintEngine::~CPreviewPaintEngine() = default;

bool CPreviewPaintEngine::begin(QPaintDevice*)
{
    m_picturePainter.reset();
    m_pages.clear();
    AppendPage();
    m_state = QPrinter::Active;
    return true;
}

bool CPreviewPaintEngine::end()
{
    m_picturePainter.reset();
    m_state = QPrinter::Idle;
    return true;
}

bool CPreviewPaintEngine::abort()
{
    if (m_picturePainter)
        m_picturePainter = std::make_unique<QPainter>(&m_ignored);
    m_pages.clear();
    m_state = QPrinter::Aborted;
    return true;
}

void CPreviewPaintEngine::AppendPage()
{
    m_pages.push_back({QPicture(), m_printer.pageLayout().orientation()});
    m_picturePainter = std::make_unique<QPainter>(&m_pages.back().picture);
}

bool CPreviewPaintEngine::newPage()
{
    if (m_state != QPrinter::Active)
        return false;
    AppendPage();
    // The new picture starts with a default state, so the painter must send its state again before it draws.
    setDirty(DirtyPen | DirtyBrush | DirtyBrushOrigin | DirtyFont | DirtyBackground | DirtyBackgroundMode
             | DirtyTransform | DirtyHints | DirtyOpacity);
    if (painter()->hasClipping())
        painter()->setClipPath(painter()->clipPath());
    return true;
}

QPaintEngine& CPreviewPaintEngine::GetPictureEngine() const
{
    return *m_picturePainter->paintEngine();
}

void CPreviewPaintEngine::updateState(const QPaintEngineState& changed)
{
    GetPictureEngine().updateState(changed);
}

void CPreviewPaintEngine::drawPath(const QPainterPath& path)
{
    GetPictureEngine().drawPath(path);
}

void CPreviewPaintEngine::drawPolygon(const QPointF* points, int count, PolygonDrawMode mode)
{
    GetPictureEngine().drawPolygon(points, count, mode);
}

void CPreviewPaintEngine::drawPixmap(const QRectF& target, const QPixmap& pixmap, const QRectF& source)
{
    GetPictureEngine().drawPixmap(target, pixmap, source);
}

void CPreviewPaintEngine::drawTextItem(const QPointF& position, const QTextItem& item)
{
    // A picture can only record characters, so bare glyphs are drawn as outlines instead.
    if (item.text().isEmpty())
        QPaintEngine::drawTextItem(position, item);
    else
        GetPictureEngine().drawTextItem(position, item);
}

void CPreviewPaintEngine::drawTiledPixmap(const QRectF& target, const QPixmap& pixmap, const QPointF& offset)
{
    GetPictureEngine().drawTiledPixmap(target, pixmap, offset);
}
