#pragma once

#include "report/output/text/CTextLines.h"

#include <QColor>
#include <QFont>
#include <QSize>
#include <QTextOption>

#include <vector>

class QPaintDevice;
class QPainter;

// What decides how a text breaks into lines and looks.
struct CTextStyle
{
    // Null stands for the screen.
    QPaintDevice* device = nullptr;
    QFont font;
    QColor color = Qt::black;
    // Alignment, wrapping and direction.
    QTextOption option;
    // In pixels. Lines begin at the indent.
    int width = 0;
    int indent = 0;
};

// A text broken into lines for one device. The same text in the same style gives the same
// lines on every thread, so a layout is made where it is needed and never leaves its thread.
class CTextLayout
{
public:
    virtual ~CTextLayout() = default;

    // Of the lines; an empty text has one.
    virtual QSize GetSize() const = 0;
    // From the top of the text.
    virtual int GetFirstBaseLine() const = 0;
    CTextLines MeasureLines() const { return {GetLines(), GetSize().height(), GetFirstBaseLine()}; }
    CTextBand GetWhole() const { return {0, GetSize().height(), std::nullopt}; }
    // The band's top comes to lie at the point. Leaves the painter's state changed.
    virtual void Draw(QPainter& painter, const QPoint& topLeft, const CTextBand& band) const = 0;

protected:
    using Line = CTextLines::Line;

    virtual std::vector<Line> GetLines() const = 0;
};
