#pragma once

#include "paint/painter/SystemColors.h"
#include "report/definitions/expressions/CDefinitionSource.h"

#include <optional>

// A colour as a definition gives it: a number, or an expression that is compiled on first use. An expression yields
// 0x00BBGGRR; all other values here are ARGB.
struct CPrintColorSpec
{
    CPrintColorSpec() = default;
    explicit CPrintColorSpec(QRgb color) : value(color) {}

    void SetColor(QRgb color);
    // The numeric colour stays as the fallback for when the expression has no value.
    void SetText(const QCString& newText);
    void Reset() { *this = {}; }

    bool IsGiven() const { return value != NoColor || !text.isEmpty(); }

    // Compiles the text for the context's object. Without a document in the context, that of the member source is used.
    void Compile(const CDefinitionSource& context) const;
    // Returns the colour, compiling the text first if that hasn't been done.
    QRgb Evaluate(const CDefinitionSource& context) const;

    // Where the text stands in the definition, for error messages.
    CDefinitionSource source;
    QCString text;
    QRgb value = NoColor;

private:
    // Empty until the text has been compiled; holds null when the text is no valid expression.
    mutable std::optional<CExpressionHolder> m_expression;
};
