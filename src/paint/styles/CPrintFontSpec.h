#pragma once

#include <memory>

class CDimensionalValue;
class QPen;

// The expressions of a font in a report definition, which are evaluated during layout: sizes, colours, and the line
// under or through a text. The report engine implements it; a font element only keeps a copy.
class CPrintFontSpec
{
public:
    virtual ~CPrintFontSpec() = default;

    virtual std::unique_ptr<CPrintFontSpec> Clone() const = 0;
    virtual void Reset() = 0;

    // Returns how far below the base line the underline or strike-through is drawn.
    virtual const CDimensionalValue& GetLineOffset() const = 0;
    // Returns false, and leaves the pen alone, when that line has no look of its own.
    virtual bool MakeLinePen(QPen& pen) const = 0;
};
