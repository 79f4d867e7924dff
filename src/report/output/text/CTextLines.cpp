#include "report/output/text/CTextLines.h"

#include <algorithm>

CTextLines::CTextLines(std::vector<Line> lines, int height, int firstBaseLine)
    : m_lines(std::move(lines)), m_height(height), m_firstBaseLine(firstBaseLine)
{
    std::sort(m_lines.begin(), m_lines.end(), [](const Line& a, const Line& b) { return a.top < b.top; });
}

std::optional<CTextBand> CTextLines::SplitAt(int top, int height) const
{
    const auto end = m_lines.end();
    const auto first = std::partition_point(m_lines.begin(), end, [&](const Line& line) { return line.top < top; });
    const auto rest = std::find_if(first, end, [&](const Line& line) { return line.bottom > top + height; });
    if (rest == end)
        return CTextBand{top, std::min(m_height - top, height), std::nullopt};

    // A line of a neighbouring column that begins higher up is still shown whole.
    int bottom = top;
    for (auto line = first; line->top < rest->top; ++line)
        bottom = std::max(bottom, line->bottom);
    return bottom > top ? std::optional(CTextBand{top, bottom - top, rest->top}) : std::nullopt;
}
