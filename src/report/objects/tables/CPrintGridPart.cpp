#include "report/objects/tables/CPrintGridPart.h"

#include "report/objects/tables/CPrintCellContent.h"

#include <algorithm>

int CPrintGridLines::GetPixels() const
{
    int pixels = 0;
    for (const CPrintGridLine& line : lines)
        pixels = std::min(pixels + line.pixels, CPrintCellRequest::Unbounded);
    return pixels;
}

int CPrintGridLines::FindIndex(int index) const
{
    const auto found = std::lower_bound(lines.begin(), lines.end(), index,
        [](const CPrintGridLine& line, int wanted) { return line.index < wanted; });
    return found != lines.end() && found->index == index ? static_cast<int>(found - lines.begin()) : -1;
}

int CPrintGridLines::FindPixel(int pixel) const
{
    for (int place = 0; place < GetCount() && pixel >= 0; ++place) {
        pixel -= lines[place].pixels;
        if (pixel < 0)
            return place;
    }
    return -1;
}

int CPrintGridLines::ClampSpan(int place, int span) const
{
    int last = place;
    while (last + 1 < GetCount() && lines[last + 1].index - lines[place].index <= span)
        ++last;
    return last - place;
}
