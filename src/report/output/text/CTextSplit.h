#pragma once

#include <QString>

#include <optional>

// A band of whole lines of a laid-out text, in pixels from its top.
struct CTextBand
{
    int top = 0;
    int height = 0;
    // Where the next band begins; nothing behind the last.
    std::optional<int> restTop;
};

// A text that goes over pages. Every page lays out all of it in the same width and shows one
// band, so that lists count on and tables keep their columns.
struct CTextSplit
{
    bool HasRest() const { return band.restTop.has_value(); }

    QString text;
    int width = 0;
    // Without a height on a page where not a line fits.
    CTextBand band;
};
