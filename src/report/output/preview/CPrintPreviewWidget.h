#pragma once

#include <QPageLayout>
#include <QWidget>

#include <memory>
#include <vector>

class CPrintPreviewPage;
class CPrinterPreview;
class QGraphicsScene;
class QGraphicsView;
class QPrinter;
struct CPageShape;

// Shows the pages that its owner paints on a printer in preview mode: one below the other, in
// pairs or all at once, each in its own shape. Pages count from 1.
class CPrintPreviewWidget : public QWidget
{
    Q_OBJECT

public:
    enum class ViewMode { SinglePage, FacingPages, AllPages };
    enum class ZoomMode { Custom, FitToWidth, FitInView };
    static constexpr qreal ZoomStep = 1.1;

    // The printer outlives the widget.
    explicit CPrintPreviewWidget(CPrinterPreview& printer, QWidget* parent = nullptr);
    ~CPrintPreviewWidget() override;

    int GetCurrentPage() const { return m_currentPage; }
    int GetPageCount() const { return static_cast<int>(m_pages.size()); }
    // A factor of 1 shows a page as large as it is on paper.
    qreal GetZoomFactor() const;
    // When this is on, a document of exactly two pages gets a dummy third page, from the next rendering on.
    void SetDummyPage(bool on) { m_hasDummyPage = on; }

    void setVisible(bool visible) override;

public Q_SLOTS:
    void print();
    void updatePreview();
    void setOrientation(QPageLayout::Orientation orientation);
    void setLandscapeOrientation() { setOrientation(QPageLayout::Landscape); }
    void setPortraitOrientation() { setOrientation(QPageLayout::Portrait); }

    void setCurrentPage(int pageNumber);
    void setViewMode(CPrintPreviewWidget::ViewMode viewMode);
    void setSinglePageViewMode() { setViewMode(ViewMode::SinglePage); }
    void setFacingPagesViewMode() { setViewMode(ViewMode::FacingPages); }
    void setAllPagesViewMode() { setViewMode(ViewMode::AllPages); }

    void setZoomFactor(qreal zoomFactor);
    void zoomIn(qreal zoom = ZoomStep) { setZoomFactor(GetZoomFactor() * zoom); }
    void zoomOut(qreal zoom = ZoomStep) { setZoomFactor(GetZoomFactor() / zoom); }
    void setZoomMode(CPrintPreviewWidget::ZoomMode zoomMode);
    void fitToWidth() { setZoomMode(ZoomMode::FitToWidth); }
    void fitInView() { setZoomMode(ZoomMode::FitInView); }

Q_SIGNALS:
    // The receiver paints the whole document before it returns.
    void paintRequested(QPrinter* printer);
    // Emitted when the pages, the current page or the zoom have changed.
    void previewChanged();
    // Here the page counts from 0; the point is in fractions of its page rectangle.
    void mouseMovedOnPage(int page, const QPointF& ptOnPage, const QPoint& mousePos);

private:
    void GeneratePreview();
    void PopulateScene();
    void AddPage(const QPicture& picture, const CPageShape& shape);
    void AddDummyPage(const CPageShape& shape);
    int GetColumnCount() const;
    qreal GetGap() const;
    void LayoutPages();

    QRectF GetPageBounds(int pageNumber) const;
    QRectF GetFitTarget() const;
    void FitView();
    void ScrollToCurrentPage();
    int CalcCurrentPage() const;
    void updateCurrentPage();
    void mouseMovedInGraphicView(const QPoint& mousePos, const QPointF& ptInSceneCoord);

    CPrinterPreview& m_printer;
    QGraphicsView* m_view;
    QGraphicsScene* m_scene;
    std::vector<std::unique_ptr<CPrintPreviewPage>> m_pages;
    int m_currentPage = 1;
    ViewMode m_viewMode = ViewMode::SinglePage;
    ZoomMode m_zoomMode = ZoomMode::FitInView;
    bool m_isInitialised = false;
    bool m_hasDummyPage = false;
    // True while the widget itself scrolls or zooms, so that this doesn't change the current page.
    bool m_isPositioning = false;
};
