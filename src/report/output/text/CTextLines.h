#pragma once

#include <optional>
#include <vector>

// A band of whole lines of a laid-out text, in pixels from its top.
struct CTextBand
{
    int top = 0;
    int height = 0;
    // The top of the next band, or nothing when this band is the last.
    std::optional<int> restTop;
};

// Where the lines of a laid-out text lie, in pixels from its top. Unlike the layout these are
// plain numbers, which may be kept and read on any thread.
class CTextLines
{
public:
    struct Line
    {
        int top;
        int bottom;
    };

    // The lines may come in any order; in a table they lie side by side.
    CTextLines(std::vector<Line> lines, int height, int firstBaseLine);

    int GetFirstBaseLine() const { return m_firstBaseLine; }
    // Returns the bottom of the last line.
    int GetLastBottom() const { return m_lines.empty() ? m_height : m_lines.back().bottom; }
    // Returns the band of the lines from `top` on that end within the height, or nothing when not even the first one
    // does.
    std::optional<CTextBand> SplitAt(int top, int height) const;

private:
    // Sorted by their tops.
    std::vector<Line> m_lines;
    int m_height;
    int m_firstBaseLine;
};
