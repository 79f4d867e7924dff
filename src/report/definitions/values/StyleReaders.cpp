#include "report/definitions/values/StyleReaders.h"

#include "base/core/TextScanners.h"
#include "base/text/NumberText.h"
#include "base/text/WhiteSpace.h"
#include "paint/styles/CLogFont.h"
#include "report/definitions/values/Keywords.h"
#include "report/definitions/values/PrintProperty.h"
#include "report/definitions/values/ValueReaders.h"
#include "report/objects/attributes/CPrintAttributes.h"
#include "report/objects/attributes/CPrintLineSpec.h"

#include <algorithm>
#include <cmath>

namespace {

bool IsAtEnd(const ZnChar* text)
{
    const ZnChar next = SkipAsciiSpaces(&text);
    return next == 0 || next == ';';
}

void SetHexColor(const QString& digits, CPrintColorSpec& color)
{
    const ZnChar* end = nullptr;
    const unsigned number = WideToULong(ToZnChars(digits), &end, 16);
    if (!digits.isEmpty() && !*end)
        color.SetColor(qRgb(qRed(number), qGreen(number), qBlue(number)));
}

const ZnChar* ParseColorNumbers(const ZnChar* text, CPrintColorSpec& color)
{
    std::array<int, 3> parts{};
    const ZnChar* end = text;
    for (int& part : parts) {
        const ZnChar* start = end == text || !*end ? end : end + 1;
        part = WideToLong(start, &end);
        if (end == start)
            return text;
    }
    color.SetColor(qRgb(parts[0], parts[1], parts[2]));
    return end;
}

// When there is no number or expression, this returns nothing and leaves the position unchanged.
std::optional<CDimensionalText> ReadMeasure(const ZnChar*& text, MeasureUnit unit, const CDefinitionSource& source)
{
    CDimensionalText measure;
    const ZnChar* end = measure.Parse(text, source, unit);
    if (!measure.HasText() && (end == text || DigitValue(end[-1]) >= 10))
        return std::nullopt;
    text = end;
    return measure;
}

// The value of a Border property, as it was read.
struct CBorderValue
{
    const ZnChar* Parse(const ZnChar* text, const CDefinitionSource& source);
    void ApplyTo(CPrintAttributes& attributes) const;

    int side = Keywords::AllSides;
    unsigned style = Qt::SolidLine;
    CDimensionalText width{1, MeasureUnit::Pixels};
    CPrintColorSpec color;
    CPrintBrushSpec brush;
    std::array<int, 3> values{};
};

const ZnChar* CBorderValue::Parse(const ZnChar* text, const CDefinitionSource& source)
{
    text = ParseKeyword(text, Keywords::BorderSides(), side);
    text = ParseKeyword(text, Keywords::PenStyles(), style);
    width = ReadMeasure(text, MeasureUnit::Pixels, source).value_or(width);
    text = ParseColor(text, color, source);
    text = ParseBrushWord(text, brush);
    for (int& value : values) {
        const std::optional<CDimensionalText> measure = ReadMeasure(text, width.GetMeasure().unit, source);
        if (!measure)
            break;
        value = measure->Resolve(source).GetValue();
    }

    if (color.IsGiven())
        brush.SetColorFrom(color);
    if ((width.HasText() || width.GetMeasure().value != 1) && !(style & PenWord::Simple))
        style |= PenWord::Geometric;
    return text;
}

void CBorderValue::ApplyTo(CPrintAttributes& attributes) const
{
    if (side == Keywords::NoSides) {
        attributes.ClearBorders();
        return;
    }

    const auto oneSide = static_cast<CPrintAttributes::Side>(side == Keywords::AllSides ? 0 : side);
    if (side != Keywords::AllSides)
        attributes.SetBorder(oneSide, style, width, brush);
    else if (style & PenWord::Simple)
        attributes.SetAllBordersWithColor(style, width, color);
    else
        attributes.SetAllBorders(style, width, brush);

    for (const auto which :
        {CPrintAttributes::SecondValue, CPrintAttributes::ThirdValue, CPrintAttributes::FourthValue}) {
        const int value = values[which - CPrintAttributes::SecondValue];
        if (side == Keywords::AllSides)
            attributes.SetBorderValue(which, value);
        else
            attributes.SetBorderValueAt(oneSide, which, value);
    }
}

} // namespace

const ZnChar* ParseColor(const ZnChar* text, CPrintColorSpec& color, const CDefinitionSource& source)
{
    if (IsAtEnd(text))
        return text;
    color.source = source;

    QString word;
    const ZnChar* end = ReadDefinitionWord(text, word);
    if (const std::optional<QRgb> named = Keywords::Colors().Find(word)) {
        color.SetColor(*named);
    } else if (word.startsWith(QLatin1String("0x"))) {
        SetHexColor(word.mid(2), color);
    } else if (word == QLatin1String("hex")) {
        end = ReadDefinitionWord(end, word);
        SetHexColor(word, color);
    } else if (WideToLong(text, &end); end != text) {
        end = ParseColorNumbers(text, color);
    } else {
        color.SetText(text);
        end = text + TextLength(text);
    }
    return end;
}

const ZnChar* ParseBrushWord(const ZnChar* text, CPrintBrushSpec& brush)
{
    CLogBrush row;
    const ZnChar* end = ParseKeyword(text, Keywords::Brushes(), row);
    if (end == text)
        return text;
    brush.brush.style = row.style;
    brush.brush.hatch = row.hatch;
    // Existing definitions expect red and blue to be exchanged here. It only shows in Gray40, which isn't a pure grey.
    if (row.color != NoColor)
        brush.SetColor(qRgb(qBlue(row.color), qGreen(row.color), qRed(row.color)));
    return end;
}

const ZnChar* ParseBrushColor(const ZnChar* text, CPrintBrushSpec& brush, const CDefinitionSource& source)
{
    if (brush.brush.style == BrushKind::NotSet)
        brush.brush.style = BrushKind::Solid;
    return ParseColor(text, brush.color, source);
}

const ZnChar* ParseBrushScale(const ZnChar* text, CPrintBrushSpec& brush)
{
    const auto isFactor = [](double number) { return number > 0 && std::isfinite(number); };
    const double x = WideToDouble(text, &text);
    if (isFactor(x)) {
        const double y = WideToDouble(text, &text);
        brush.brush.ScaleTransform(x, isFactor(y) ? y : x);
    }
    return text;
}

bool IsBrushProperty(int id)
{
    return id >= PrintProperty::Brush && id <= PrintProperty::BrushImage;
}

void SetBrushProperty(int id, const QCString& value, CPrintBrushSpec& brush, const CDefinitionSource& source)
{
    switch (id) {
    case PrintProperty::Brush: ParseBrushWord(value.GetWideBuffer(), brush); break;
    case PrintProperty::BrushColor: ParseBrushColor(value.GetWideBuffer(), brush, source); break;
    case PrintProperty::BrushScale: ParseBrushScale(value.GetWideBuffer(), brush); break;
    case PrintProperty::BrushImage: brush.brush.SetImageName(value); break;
    }
}

const ZnChar* ParseBorder(const ZnChar* text, CPrintAttributes& attributes, const CDefinitionSource& source)
{
    CBorderValue border;
    text = border.Parse(text, source);
    border.ApplyTo(attributes);
    return text;
}

const ZnChar* ParseUnderline(const ZnChar* text, CLogFont& font, std::optional<CPrintFontLine>& line,
    const CDefinitionSource& source)
{
    if (const ZnChar* end = ParseKeyword(text, Keywords::Booleans(), font.underline); end != text)
        return end;

    CPrintLineSpec& spec = line.emplace().line;
    spec.source = source;
    if (const std::optional<CDimensionalText> distance = ReadMeasure(text, MeasureUnit::Pixels, source))
        line->offset = distance->Resolve(source);
    if (const std::optional<CDimensionalText> width = ReadMeasure(text, MeasureUnit::Pixels, source)) {
        if (width->HasText())
            spec.SetWidthText(width->GetText());
        else
            spec.SetWidth(width->GetMeasure().value);
    }
    text = ParseColor(text, spec.color, source);
    return ParseKeyword(text, Keywords::PenStyles(), spec.style);
}
