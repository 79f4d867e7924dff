#pragma once

#include "paint/measures/CDimensionalValue.h"

#include <QRect>

class QPaintDevice;
class QmPainter;

// Where and how something is painted. The report engine's context derives from it and adds
// the page, the area and the output file. A value; it owns neither painter nor device.
struct CPrintContext
{
    CPrintContext() = default;
    explicit CPrintContext(QmPainter* output) : painter(output) {}

    QmPainter* painter = nullptr;
    // An explicit device; without one the painter's counts.
    QPaintDevice* device = nullptr;
    // What those who paint tell each other; each names its own bits.
    unsigned flags = 0;
    // When given, added to the width of every frame line.
    CDimensionalValue extent;
};

// What the grid's drawing and measuring is called with.
struct CGridDrawArgs
{
    // An empty rectangle leaves the area to the painter's clip.
    explicit CGridDrawArgs(QmPainter* output, const QRect& part = {}) : painter(output), rect(part) {}
    // On a page of a report.
    explicit CGridDrawArgs(const CPrintContext* page) : painter(page->painter), context(page) {}

    QmPainter* painter = nullptr;
    const CPrintContext* context = nullptr;
    QRect rect;
};

// The part to draw: the given rectangle, else the painter's clip, else the printer's paint
// rectangle.
QRect GetPrintClipRect(const CGridDrawArgs& args);
