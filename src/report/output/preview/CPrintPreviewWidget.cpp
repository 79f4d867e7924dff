#include "report/output/preview/CPrintPreviewWidget.h"

#include "report/output/preview/CPrintPreviewPage.h"
#include "report/output/preview/CPrinterPreview.h"
#include "report/output/preview/PreviewControls.h"

#include <QScopedValueRollback>
#include <QScrollBar>
#include <QVBoxLayout>
#include <QtMath>

namespace {

constexpr int GapsInPage = 20;
// The pixels left free above and beside a page that the view scrolls to.
constexpr int ScrollLead = 10;
constexpr int DummyPointSize = 128;

} // namespace

CPrintPreviewWidget::CPrintPreviewWidget(CPrinterPreview& printer, QWidget* parent)
    : QWidget(parent), m_printer(printer)
{
    auto* view = new PrintPreviewWidget::GraphicsView(this);
    m_view = view;
    m_scene = new QGraphicsScene(view);
    view->viewport()->setBackgroundRole(QPalette::Mid);
    view->setScene(m_scene);
    // A scroll bar that came and went with the zoom would change the width to which the zoom is fitted.
    view->setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOn);
    setFocusProxy(view);

    connect(view->verticalScrollBar(), &QScrollBar::valueChanged, this, &CPrintPreviewWidget::updateCurrentPage);
    connect(view, &PrintPreviewWidget::GraphicsView::resized, this, &CPrintPreviewWidget::FitView);
    connect(view, &PrintPreviewWidget::GraphicsView::mouseMovedInScene, this,
        &CPrintPreviewWidget::mouseMovedInGraphicView);

    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins({});
    layout->addWidget(view);
}

CPrintPreviewWidget::~CPrintPreviewWidget()
{
    // The view still scrolls while its scene is destroyed, which happens after this object's members are gone.
    m_view->verticalScrollBar()->disconnect(this);
    m_view->disconnect(this);
}

void CPrintPreviewWidget::setVisible(bool visible)
{
    if (visible && !m_isInitialised)
        updatePreview();
    QWidget::setVisible(visible);
}

void CPrintPreviewWidget::print()
{
    Q_EMIT paintRequested(&m_printer);
}

void CPrintPreviewWidget::updatePreview()
{
    m_isInitialised = true;
    GeneratePreview();
    m_view->updateGeometry();
}

void CPrintPreviewWidget::setOrientation(QPageLayout::Orientation orientation)
{
    m_printer.setPageOrientation(orientation);
    GeneratePreview();
}

void CPrintPreviewWidget::GeneratePreview()
{
    m_printer.SetPreviewMode(true);
    print();
    m_printer.SetPreviewMode(false);

    PopulateScene();
    LayoutPages();
    m_currentPage = qMax(1, qMin(m_currentPage, GetPageCount()));
    FitView();
    Q_EMIT previewChanged();
}

void CPrintPreviewWidget::PopulateScene()
{
    m_pages.clear();
    const CPageShape shape{CQPrinter::GetFullRectPixels(m_printer).size(), CQPrinter::GetPaintRectPixels(m_printer)};
    const CPageShape portrait = shape.paper.width() < shape.paper.height() ? shape : shape.Transposed();
    for (const CPrintPreviewPicture& page : *m_printer.GetPreviewPages())
        AddPage(page.picture, page.orientation == QPageLayout::Landscape ? portrait.Transposed() : portrait);
    if (m_hasDummyPage && GetPageCount() == 2)
        AddDummyPage(portrait);
}

void CPrintPreviewWidget::AddPage(const QPicture& picture, const CPageShape& shape)
{
    m_pages.push_back(std::make_unique<CPrintPreviewPage>(GetPageCount() + 1, picture, shape));
    m_scene->addItem(m_pages.back().get());
}

void CPrintPreviewWidget::AddDummyPage(const CPageShape& shape)
{
    QPicture picture;
    QPainter painter(&picture);
    painter.setFont(QFont(QStringLiteral("Arial"), DummyPointSize));
    painter.setPen(Qt::gray);
    painter.drawText(shape.paper.width() / 4, shape.paper.height() / 2, QStringLiteral("Dummy page for not having 2"));
    painter.end();
    AddPage(picture, shape);
}

int CPrintPreviewWidget::GetColumnCount() const
{
    if (m_viewMode != ViewMode::AllPages)
        return m_viewMode == ViewMode::FacingPages ? 2 : 1;
    const qreal side = qSqrt(GetPageCount());
    const int columns = m_printer.pageLayout().orientation() == QPageLayout::Portrait ? qCeil(side) : qFloor(side);
    return columns + columns % 2;
}

qreal CPrintPreviewWidget::GetGap() const
{
    return m_pages.front()->boundingRect().width() / GapsInPage;
}

void CPrintPreviewWidget::LayoutPages()
{
    if (m_pages.empty())
        return;
    const QScopedValueRollback positioning(m_isPositioning, true);
    const int columns = GetColumnCount();
    const qreal gap = GetGap();
    // As in a book, the first page lies on the right.
    int column = m_viewMode == ViewMode::FacingPages ? 1 : 0;
    QPointF place(column * (m_pages.front()->boundingRect().width() + gap), 0);
    qreal rowHeight = 0;
    for (const auto& page : m_pages) {
        page->setPos(place);
        rowHeight = qMax(rowHeight, page->boundingRect().height());
        place.rx() += page->boundingRect().width() + gap;
        if (++column == columns) {
            place = {0, place.y() + rowHeight + gap};
            column = 0;
            rowHeight = 0;
        }
    }
    m_scene->setSceneRect(m_scene->itemsBoundingRect());
}

QRectF CPrintPreviewWidget::GetPageBounds(int pageNumber) const
{
    const bool exists = pageNumber >= 1 && pageNumber <= GetPageCount();
    return exists ? m_pages[static_cast<std::size_t>(pageNumber - 1)]->sceneBoundingRect() : QRectF();
}

QRectF CPrintPreviewWidget::GetFitTarget() const
{
    if (m_viewMode == ViewMode::AllPages)
        return m_scene->sceneRect();
    const QRectF page = GetPageBounds(m_currentPage);
    if (m_viewMode == ViewMode::SinglePage)
        return page;
    const int side = m_currentPage % 2 ? -1 : 1;
    const QRectF partner = GetPageBounds(m_currentPage + side);
    return page | (partner.isNull() ? page.translated(side * (page.width() + GetGap()), 0) : partner);
}

void CPrintPreviewWidget::FitView()
{
    if (m_pages.empty() || m_zoomMode == ZoomMode::Custom)
        return;
    const QScopedValueRollback positioning(m_isPositioning, true);
    const QRectF target = GetFitTarget();
    if (m_zoomMode == ZoomMode::FitToWidth) {
        const qreal scale = (m_view->viewport()->width() - 1) / target.width();
        m_view->setTransform(QTransform::fromScale(scale, scale));
    } else {
        m_view->fitInView(target, Qt::KeepAspectRatio);
        // Keys and wheel turn whole pages.
        const int step = qRound((target.height() + GetGap()) * m_view->transform().m22());
        m_view->verticalScrollBar()->setSingleStep(step);
        m_view->verticalScrollBar()->setPageStep(step);
    }
    Q_EMIT previewChanged();
}

void CPrintPreviewWidget::ScrollToCurrentPage()
{
    if (m_pages.empty())
        return;
    const QScopedValueRollback positioning(m_isPositioning, true);
    if (m_zoomMode == ZoomMode::FitInView) {
        FitView();
        return;
    }
    const QPointF corner = m_view->transform().map(m_pages[static_cast<std::size_t>(m_currentPage - 1)]->pos());
    m_view->verticalScrollBar()->setValue(qRound(corner.y()) - ScrollLead);
    m_view->horizontalScrollBar()->setValue(qRound(corner.x()) - ScrollLead);
}

int CPrintPreviewWidget::CalcCurrentPage() const
{
    const QRect viewport = m_view->viewport()->rect();
    int best = m_currentPage;
    int bestArea = 0;
    for (const QGraphicsItem* item : m_view->items(viewport)) {
        const int number = static_cast<const CPrintPreviewPage*>(item)->GetNumber();
        const QRect shown = m_view->mapFromScene(item->sceneBoundingRect()).boundingRect() & viewport;
        const int area = shown.width() * shown.height();
        if (area > bestArea || (area == bestArea && number < best)) {
            best = number;
            bestArea = area;
        }
    }
    return best;
}

void CPrintPreviewWidget::updateCurrentPage()
{
    if (m_viewMode == ViewMode::AllPages || m_isPositioning)
        return;
    const int page = CalcCurrentPage();
    if (page != m_currentPage) {
        m_currentPage = page;
        Q_EMIT previewChanged();
    }
}

void CPrintPreviewWidget::setCurrentPage(int pageNumber)
{
    if (pageNumber < 1 || pageNumber > GetPageCount() || pageNumber == m_currentPage)
        return;
    m_currentPage = pageNumber;
    ScrollToCurrentPage();
    Q_EMIT previewChanged();
}

void CPrintPreviewWidget::setViewMode(ViewMode viewMode)
{
    m_viewMode = viewMode;
    LayoutPages();
    if (viewMode == ViewMode::AllPages || m_zoomMode == ZoomMode::Custom)
        m_zoomMode = ZoomMode::FitInView;
    setZoomMode(m_zoomMode);
}

void CPrintPreviewWidget::setZoomMode(ZoomMode zoomMode)
{
    m_zoomMode = zoomMode;
    FitView();
    if (zoomMode == ZoomMode::FitToWidth)
        ScrollToCurrentPage();
}

qreal CPrintPreviewWidget::GetZoomFactor() const
{
    return m_view->transform().m11() * m_printer.logicalDpiY() / logicalDpiY();
}

void CPrintPreviewWidget::setZoomFactor(qreal zoomFactor)
{
    m_zoomMode = ZoomMode::Custom;
    const qreal percent = qBound(ZoomFactorValidator::Lowest, zoomFactor * 100, ZoomFactorValidator::Highest);
    const qreal scale = percent / 100 * logicalDpiY() / m_printer.logicalDpiY();
    const QScopedValueRollback positioning(m_isPositioning, true);
    m_view->setTransform(QTransform::fromScale(scale, scale));
    Q_EMIT previewChanged();
}

void CPrintPreviewWidget::mouseMovedInGraphicView(const QPoint& mousePos, const QPointF& ptInSceneCoord)
{
    for (const auto& page : m_pages) {
        const QPointF point = page->mapFromScene(ptInSceneCoord);
        const QRectF pageRect = page->GetShape().pageRect;
        if (pageRect.contains(point)) {
            Q_EMIT mouseMovedOnPage(page->GetNumber() - 1,
                {point.x() / pageRect.width(), point.y() / pageRect.height()}, mousePos);
            return;
        }
    }
}
