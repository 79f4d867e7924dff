#pragma once

#include "report/output/text/CTextLines.h"

#include <QString>

#include <memory>

// A text that goes over pages. All of it is laid out once, in one width, and every page shows one
// band, so that lists count on and tables keep their columns.
struct CTextSplit
{
    bool HasRest() const { return band.restTop.has_value(); }

    QString text;
    int width = 0;
    // All pages of the text share these lines.
    std::shared_ptr<const CTextLines> lines;
    // The band on the current page. Its height is 0 when no line fits there.
    CTextBand band;
};
