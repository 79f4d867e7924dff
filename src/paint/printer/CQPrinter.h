#pragma once

#include <QPrinter>

// A printer whose rectangles always have the shape of its orientation, also where a driver
// reports them otherwise.
class CQPrinter : public QPrinter
{
public:
    explicit CQPrinter(PrinterMode mode = ScreenResolution) : QPrinter(mode) {}
    explicit CQPrinter(const QPrinterInfo& printer, PrinterMode mode = ScreenResolution) : QPrinter(printer, mode) {}

    // True while the printer records pages for the preview instead of printing them.
    virtual bool IsPreviewPrinter() const { return false; }

    // The paint rectangle is the printable area and the full rectangle the whole paper, both in device pixels.
    static QRect GetPaintRectPixels(const QPrinter& printer);
    static QRect GetFullRectPixels(const QPrinter& printer);
    static QRectF GetPaintRectPixelsF(const QPagedPaintDevice& device, int resolution);
    static QRectF GetFullRectPixelsF(const QPagedPaintDevice& device, int resolution);
};

// These swap the rectangle's x and y axes when its shape doesn't match the orientation.
QRect MatchRectToOrientation(QPageLayout::Orientation orientation, const QRect& rect);
QRectF MatchRectFToOrientation(QPageLayout::Orientation orientation, const QRectF& rect);
