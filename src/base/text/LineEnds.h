#pragma once

#include "base/strings/CSafeStringBuilder.h"

enum class LineEnd { CR = 0, LF = 1, CRLF = 2, LFCR = 3 };

// Converts every line end of the text (CR, LF, CR LF or LF CR) to the given style.
void ConvertLineEnds(const ZnChar* text, CSafeStringBuilder& out, LineEnd style);
void ConvertLineEndsInPlace(QString& text, LineEnd style);
