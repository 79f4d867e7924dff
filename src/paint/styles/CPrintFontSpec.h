#pragma once

#include <memory>

class CDimensionalValue;
class QPen;

// What a font item of a report definition computes while a report is laid out: sizes,
// colours, the line under or through a text. The report engine derives from it; a font
// element keeps a copy and doesn't look inside.
class CPrintFontSpec
{
public:
    virtual ~CPrintFontSpec() = default;

    virtual std::unique_ptr<CPrintFontSpec> Clone() const = 0;
    virtual void Reset() = 0;

    // Down from the base line.
    virtual const CDimensionalValue& GetLineOffset() const = 0;
    // False, and the pen as it was, when the line has no look of its own.
    virtual bool MakeLinePen(QPen& pen) const = 0;
};
