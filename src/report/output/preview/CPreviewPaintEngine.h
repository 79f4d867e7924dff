#pragma once

#include <QPaintEngine>
#include <QPicture>
#include <QPrinter>

#include <deque>
#include <memory>

// One recorded page, in the printer's pixels.
struct CPrintPreviewPicture
{
    QPicture picture;
    QPageLayout::Orientation orientation = QPageLayout::Portrait;
};

// The pages of one rendering, in their order.
using CPreviewPageStore = std::deque<CPrintPreviewPicture>;

// Records what is painted on a printer, a picture a page. The pages stay until the next
// rendering begins.
class CPreviewPaintEngine : public QPaintEngine
{
public:
    explicit CPreviewPaintEngine(const QPrinter& printer);
    ~CPreviewPaintEngine() override;

    const CPreviewPageStore& GetPageStore() const { return m_pages; }
    // Starts a new picture and keeps the painter's state. Returns false when no rendering is in progress.
    bool newPage();
    // Drops all pages, and ignores what is painted until the rendering ends.
    bool abort();
    QPrinter::PrinterState printerState() const { return m_state; }

    bool begin(QPaintDevice* device) override;
    bool end() override;
    void updateState(const QPaintEngineState& changed) override;
    void drawPath(const QPainterPath& path) override;
    using QPaintEngine::drawPolygon;
    void drawPolygon(const QPointF* points, int count, PolygonDrawMode mode) override;
    void drawPixmap(const QRectF& target, const QPixmap& pixmap, const QRectF& source) override;
    void drawTextItem(const QPointF& position, const QTextItem& item) override;
    void drawTiledPixmap(const QRectF& target, const QPixmap& pixmap, const QPointF& offset) override;
    Type type() const override { return Picture; }

private:
    void AppendPage();
    QPaintEngine& GetPictureEngine() const;

    const QPrinter& m_printer;
    CPreviewPageStore m_pages;
    QPicture m_ignored;
    // During a rendering this painter is open on the last page, or on m_ignored after an abort. Otherwise it is null.
    std::unique_ptr<QPainter> m_picturePainter;
    QPrinter::PrinterState m_state = QPrinter::Idle;
};
