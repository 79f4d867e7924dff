#pragma once

#include "paint/measures/CDimensionalValue.h"
#include "paint/styles/CPrintFontSpec.h"
#include "report/objects/attributes/CPrintColorSpec.h"

// A line of a definition whose width and colour may be expressions.
struct CPrintLineSpec
{
    void SetWidth(int pixels);
    // The text is a whole number, or an expression that is compiled on first use.
    void SetWidthText(const QCString& text);
    void Reset() { *this = {}; }

    // Sets those properties of the pen that the definition gives; false when it gives none.
    bool MakePen(const CDefinitionSource& context, QPen& pen) const;

    // Where the width's text stands in the definition, for error messages.
    CDefinitionSource source;
    CPrintColorSpec color;
    // The line's style as bits of PenWord.
    std::optional<unsigned> style;

private:
    int EvaluateWidth(const CDefinitionSource& context) const;

    std::optional<int> m_width;
    QCString m_widthText;
    mutable std::optional<CExpressionHolder> m_widthExpression;
};

// The line that a font of a definition draws under or through its texts.
class CPrintFontLine : public CPrintFontSpec
{
public:
    std::unique_ptr<CPrintFontSpec> Clone() const override { return std::make_unique<CPrintFontLine>(*this); }
    void Reset() override { *this = {}; }
    const CDimensionalValue& GetLineOffset() const override { return offset; }
    bool MakeLinePen(QPen& pen) const override { return line.MakePen({}, pen); }

    CDimensionalValue offset;
    CPrintLineSpec line;
};
