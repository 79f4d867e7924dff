#include "grid/axes/GridLayoutText.h"

#include "base/strings/Digits.h"
#include "base/text/NumberText.h"
#include "base/xml/CAppSettingsClass.h"
#include "grid/core/CGridGeometry.h"

namespace {

const QLatin1String OrderName("ColumnOrder");
const QLatin1String WidthName("ColumnWidth");
const QLatin1String HeightName("RowHeight");

bool Take(const ZnChar** cursor, ZnChar mark)
{
    while (**cursor == ' ')
        ++*cursor;
    const bool isThere = **cursor == mark;
    *cursor += isThere;
    return isThere;
}

void ReadOrder(CGridGeometry& grid, const ZnChar* text)
{
    grid.ClearColumnOrderMap();
    for (int column = 0;; ++column) {
        const ZnChar* start = text;
        const int source = WideToLong(start, &text);
        if (text == start || source < 0)
            return;
        grid.SetColumnOrderEntry(source, column);
    }
}

void ReadWidths(CGridGeometry& grid, const ZnChar* text)
{
    ZentaGrid::CDistances& columns = grid.GetColumnAxis();
    const auto usual = ParseMeasure(&text);
    if (!usual)
        return;
    columns.ClearAll();
    columns.SetItem(GridIndex::Default, *usual);
    for (int source = 0; const auto width = ParseMeasure(&text); ++source)
        columns.GetRealDistances().SetAt(source, *width);
}

void ReadHeight(CGridGeometry& grid, const QCString& text)
{
    const ZnChar* cursor = text.GetWideBuffer();
    if (const auto height =
            text.trimmed() == QLatin1String("8") ? CUnitValue{1, MeasureUnit::Characters} : ParseMeasure(&cursor))
        grid.GetRowAxis().SetItem(GridIndex::Default, *height);
}

} // namespace

QString FormatMeasure(const CUnitValue& measure)
{
    return QStringLiteral("(%1 %2)").arg(unsigned(measure.value)).arg(int(measure.unit));
}

std::optional<CUnitValue> ParseMeasure(const ZnChar** cursor)
{
    const ZnChar* at = *cursor;
    const bool isBracketed = Take(&at, '(');
    const bool isTwips = Take(&at, '-');
    if (!IsDigit(*at))
        return {};
    CUnitValue measure{static_cast<int>(WideToULong(at, &at)), MeasureUnit::CharacterEighths};
    if (measure.value == GridIndex::ToEnd)
        measure.value = -1;
    if (isBracketed) {
        measure.unit = static_cast<MeasureUnit>(WideToLong(at, &at));
        Take(&at, ')');
    }
    if (isTwips)
        measure.unit = MeasureUnit::Twips;
    *cursor = at;
    return measure;
}

void WriteGridLayout(const CGridGeometry& grid, CAppSettingsClass& settings)
{
    const CGridColumnOrder& order = grid.GetColumnOrder();
    QString sources;
    for (int column = 0; column < static_cast<int>(order.GetEntries().size()); ++column)
        sources += ' ' + QString::number(order.ToSource(column));
    settings.SetProperty(OrderName, sources);

    const ZentaGrid::CDistances& columns = grid.GetColumnAxis();
    QString widths = FormatMeasure(columns.GetMeasure(GridIndex::Default));
    for (int source = 0; source < columns.GetRealDistances().GetEnd(); ++source)
        widths += FormatMeasure(columns.GetRealDistances().GetAt(source));
    settings.SetProperty(WidthName, widths);
    settings.SetProperty(HeightName, FormatMeasure(grid.GetRowAxis().GetMeasure(GridIndex::Default)));
}

void ReadGridLayout(CGridGeometry& grid, const CAppSettingsClass& settings)
{
    for (const CAppSettingsProperty& property : settings.GetProperties()) {
        if (property.name == OrderName)
            ReadOrder(grid, property.value.GetWideBuffer());
        else if (property.name == WidthName)
            ReadWidths(grid, property.value.GetWideBuffer());
        else if (property.name == HeightName)
            ReadHeight(grid, property.value);
    }
    grid.ApplyStoredSizes(GridAxis::Both);
}
