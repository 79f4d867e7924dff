#pragma once

#include "base/strings/QCString.h"

#include <optional>

class CPrintAttributes;
class CPrintFontLine;
struct CDefinitionSource;
struct CLogFont;
struct CPrintBrushSpec;
struct CPrintColorSpec;

// Readers of colours, brushes and lines; they work as those of ValueReaders.h do.

// A name, 0xRRGGBB, "hex RRGGBB" or three numbers; what begins otherwise is, to its end, an
// expression.
const ZnChar* ParseColor(const ZnChar* text, CPrintColorSpec& color, const CDefinitionSource& source);

const ZnChar* ParseBrushWord(const ZnChar* text, CPrintBrushSpec& brush);
// A brush without a style becomes solid.
const ZnChar* ParseBrushColor(const ZnChar* text, CPrintBrushSpec& brush, const CDefinitionSource& source);
// One factor, or one for each direction.
const ZnChar* ParseBrushScale(const ZnChar* text, CPrintBrushSpec& brush);
// Brush, BrushColor, BrushScale and BrushImage.
bool IsBrushProperty(int id);
void SetBrushProperty(int id, const QCString& value, CPrintBrushSpec& brush, const CDefinitionSource& source);

// Side, pen style, width, colour, brush and three more measures, each of which may be left out.
const ZnChar* ParseBorder(const ZnChar* text, CPrintAttributes& attributes, const CDefinitionSource& source);

// A boolean word, for the font; else distance, width, colour and pen style of a line of its own.
const ZnChar* ParseUnderline(const ZnChar* text, CLogFont& font, std::optional<CPrintFontLine>& line, const CDefinitionSource& source);
