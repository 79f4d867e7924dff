#include "report/objects/base/PrintGeometry.h"

#include "paint/measures/ConvertUnits.h"
#include "report/objects/base/CPrintOutput.h"

namespace {

int Convert(int value, MeasureUnit from, MeasureUnit to, const CPrintOutput* output, Qt::Orientation direction)
{
    const auto resolve = [](MeasureUnit unit) { return unit == MeasureUnit::OfContext ? MeasureUnit::Pixels : unit; };
    return resolve(from) == resolve(to) ? value
                                        : ConvertUnitsForHolder(value, resolve(from), resolve(to), output, direction);
}

} // namespace

QRect ConvertRectUnits(const QRect& rect, MeasureUnit from, MeasureUnit to, const CPrintOutput* output)
{
    return RectFromEdges(Convert(rect.left(), from, to, output, Qt::Horizontal),
        Convert(rect.top(), from, to, output, Qt::Vertical), Convert(RightEdge(rect), from, to, output, Qt::Horizontal),
        Convert(BottomEdge(rect), from, to, output, Qt::Vertical));
}

QRect ConvertRectToTwips(const QRect& rect, MeasureUnit from, const CPrintOutput* output)
{
    return ConvertRectUnits(rect, from, MeasureUnit::Twips, output);
}

int ConvertToTwips(int value, MeasureUnit from, const CPrintOutput* output, Qt::Orientation direction)
{
    return Convert(value, from, MeasureUnit::Twips, output, direction);
}

int ConvertFromTwips(int twips, MeasureUnit to, const CPrintOutput* output, Qt::Orientation direction)
{
    return Convert(twips, MeasureUnit::Twips, to, output, direction);
}

int GetPaperRounding(const CPrintOutput& output)
{
    constexpr int halfPointInTwips = 10;
    return ConvertFromTwips(halfPointInTwips, MeasureUnit::Pixels, &output, Qt::Horizontal);
}
