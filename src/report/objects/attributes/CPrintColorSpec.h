#pragma once

#include "paint/painter/SystemColors.h"
#include "report/definitions/expressions/CDefinitionSource.h"

#include <optional>

// A colour of a definition: a number, or a text that is compiled on first use. An expression
// yields 0x00BBGGRR; everything else here is ARGB.
struct CPrintColorSpec
{
    CPrintColorSpec() = default;
    explicit CPrintColorSpec(QRgb color) : value(color) {}

    void SetColor(QRgb color);
    // Keeps the number, for when the expression has no value.
    void SetText(const QCString& newText);
    void Reset() { *this = {}; }

    bool IsGiven() const { return value != NoColor || !text.isEmpty(); }

    // For the context's object, through its document or else the own source's.
    void Compile(const CDefinitionSource& context) const;
    // Compiles a text that wasn't yet.
    QRgb Evaluate(const CDefinitionSource& context) const;

    // Where the text stands.
    CDefinitionSource source;
    QCString text;
    QRgb value = NoColor;

private:
    // Nothing until the text was compiled; null when it is no expression.
    mutable std::optional<CExpressionHolder> m_expression;
};
