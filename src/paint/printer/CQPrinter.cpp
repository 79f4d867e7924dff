#include "paint/printer/CQPrinter.h"

#include <QPageLayout>

namespace {

template<class Rect> Rect Match(QPageLayout::Orientation orientation, const Rect& rect)
{
    const bool isTall = rect.right() < rect.bottom();
    if (isTall == (orientation == QPageLayout::Portrait))
        return rect;
    return Rect(rect.y(), rect.x(), rect.height(), rect.width());
}

} // namespace

QRect MatchRectToOrientation(QPageLayout::Orientation orientation, const QRect& rect)
{
    return Match(orientation, rect);
}

QRectF MatchRectFToOrientation(QPageLayout::Orientation orientation, const QRectF& rect)
{
    return Match(orientation, rect);
}

QRect CQPrinter::GetPaintRectPixels(const QPrinter& printer)
{
    const QPageLayout layout = printer.pageLayout();
    return Match(layout.orientation(), layout.paintRectPixels(printer.resolution()));
}

QRect CQPrinter::GetFullRectPixels(const QPrinter& printer)
{
    const QPageLayout layout = printer.pageLayout();
    return Match(layout.orientation(), layout.fullRectPixels(printer.resolution()));
}

QRectF CQPrinter::GetPaintRectPixelsF(const QPagedPaintDevice& device, int resolution)
{
    const QPageLayout layout = device.pageLayout();
    return Match(layout.orientation(), QRectF(layout.paintRectPixels(resolution)));
}

QRectF CQPrinter::GetFullRectPixelsF(const QPagedPaintDevice& device, int resolution)
{
    const QPageLayout layout = device.pageLayout();
    return Match(layout.orientation(), QRectF(layout.fullRectPixels(resolution)));
}
