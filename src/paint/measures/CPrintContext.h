#pragma once

#include "paint/measures/CDimensionalValue.h"

#include <QRect>

class QPaintDevice;
class QmPainter;

// Tells where and how something is painted. The report engine's context derives from it and adds the page, the area and
// the output file. It may be copied freely, as it owns neither the painter nor the device.
struct CPrintContext
{
    CPrintContext() = default;
    explicit CPrintContext(QmPainter* output) : painter(output) {}

    QmPainter* painter = nullptr;
    // The device to measure on; when it is null, the painter's device is used.
    QPaintDevice* device = nullptr;
    // Bits that painting code passes down to the code it calls. This library gives them no meaning.
    unsigned flags = 0;
    // When it is given, this length is added to the width of every frame line.
    CDimensionalValue extent;
};

// The arguments of the grid's drawing and measuring functions.
struct CGridDrawArgs
{
    // An empty rectangle leaves the area to the painter's clip.
    explicit CGridDrawArgs(QmPainter* output, const QRect& part = {}) : painter(output), rect(part) {}
    // Used when the grid is drawn on a page of a report.
    explicit CGridDrawArgs(const CPrintContext* page) : painter(page->painter), context(page) {}

    QmPainter* painter = nullptr;
    const CPrintContext* context = nullptr;
    QRect rect;
};

// Returns the area to draw: the given rectangle, or else the painter's clip, or else the printer's printable area.
QRect GetPrintClipRect(const CGridDrawArgs& args);
