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

// Reads a colour's name, 0xRRGGBB, "hex RRGGBB" or three numbers. Any other text is, up to its end, an expression.
const ZnChar* ParseColor(const ZnChar* text, CPrintColorSpec& color, const CDefinitionSource& source);

const ZnChar* ParseBrushWord(const ZnChar* text, CPrintBrushSpec& brush);
// Reads the brush's colour. A brush that has no style yet becomes solid.
const ZnChar* ParseBrushColor(const ZnChar* text, CPrintBrushSpec& brush, const CDefinitionSource& source);
// Reads one scale factor for both directions, or one for each.
const ZnChar* ParseBrushScale(const ZnChar* text, CPrintBrushSpec& brush);
// True for the properties Brush, BrushColor, BrushScale and BrushImage.
bool IsBrushProperty(int id);
void SetBrushProperty(int id, const QCString& value, CPrintBrushSpec& brush, const CDefinitionSource& source);

// Reads side, pen style, width, colour, brush and three more measures, each of which may be left out.
const ZnChar* ParseBorder(const ZnChar* text, CPrintAttributes& attributes, const CDefinitionSource& source);

// Reads either a boolean word, which sets the font's own underline, or the distance, width, colour and pen style of a
// separate line.
const ZnChar* ParseUnderline(const ZnChar* text, CLogFont& font, std::optional<CPrintFontLine>& line,
    const CDefinitionSource& source);
