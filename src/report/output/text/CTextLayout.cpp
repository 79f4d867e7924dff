#include "report/output/text/CTextLayout.h"

#include <algorithm>

std::optional<CTextBand> CTextLayout::SplitAt(int top, int height) const
{
    const std::vector<Line> lines = GetLines();
    std::optional<int> restTop;
    for (const Line& line : lines) {
        if (line.top >= top && line.bottom > top + height)
            restTop = std::min(restTop.value_or(line.top), line.top);
    }
    if (!restTop)
        return CTextBand{top, std::min(GetSize().height() - top, height), std::nullopt};

    // A line of a neighbouring column that begins higher up is still shown whole.
    int bottom = top;
    for (const Line& line : lines) {
        if (line.top >= top && line.top < *restTop)
            bottom = std::max(bottom, line.bottom);
    }
    return bottom > top ? std::optional(CTextBand{top, bottom - top, restTop}) : std::nullopt;
}
