#pragma once

#include <QPrinter>

// A printer whose rectangles always have the shape of its orientation, also where a driver
// reports them otherwise.
class CQPrinter : public QPrinter
{
public:
    explicit CQPrinter(PrinterMode mode = ScreenResolution) : QPrinter(mode) {}
    explicit CQPrinter(const QPrinterInfo& printer, PrinterMode mode = ScreenResolution) : QPrinter(printer, mode) {}

    // Whether it records pages for the preview at the moment.
    virtual bool IsPreviewPrinter() const { return false; }

    // The printable part and the whole paper, in device pixels.
    static QRect GetPaintRectPixels(const QPrinter& printer);
    static QRect GetFullRectPixels(const QPrinter& printer);
    static QRectF GetPaintRectPixelsF(const QPagedPaintDevice& device, int resolution);
    static QRectF GetFullRectPixelsF(const QPagedPaintDevice& device, int resolution);
};

// Exchanges left with top and right with bottom when the rectangle lies the other way.
QRect MatchRectToOrientation(QPageLayout::Orientation orientation, const QRect& rect);
QRectF MatchRectFToOrientation(QPageLayout::Orientation orientation, const QRectF& rect);
