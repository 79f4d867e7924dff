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
    // The option holds the alignment, the wrapping and the writing direction.
    QTextOption option;
    // Both are in pixels. Lines begin at the indent.
    int width = 0;
    int indent = 0;
};

// A text broken into lines for one device. The same text in the same style gives the same
// lines on every thread, so a layout is made where it is needed and never leaves its thread.
class CTextLayout
{
public:
    virtual ~CTextLayout() = default;

    // Returns the size that the lines cover. An empty text has one line.
    virtual QSize GetSize() const = 0;
    // Returns the first base line's distance from the top of the text.
    virtual int GetFirstBaseLine() const = 0;
    CTextLines MeasureLines() const { return {GetLines(), GetSize().height(), GetFirstBaseLine()}; }
    CTextBand GetWhole() const { return {0, GetSize().height(), std::nullopt}; }
    // Draws the band with its top at the point. The painter's state is not restored.
    virtual void Draw(QPainter& painter, const QPoint& topLeft, const CTextBand& band) const = 0;

protected:
    using Line = CTextLines::Line;

    virtual std::vector<Line> GetLines() const = 0;
};
