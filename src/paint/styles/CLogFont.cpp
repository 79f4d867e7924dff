#include "paint/styles/CLogFont.h"

#include <tuple>

namespace {

void SetStyleHint(QFont& font, int family)
{
    static constexpr QFont::StyleHint Hints[] = {QFont::Serif, QFont::SansSerif, QFont::TypeWriter, QFont::Cursive,
        QFont::Fantasy};
    if (family >= 1 && family <= 5)
        font.setStyleHint(Hints[family - 1], QFont::PreferDefault);
}

} // namespace

bool operator==(const CLogFont& a, const CLogFont& b)
{
    const auto fields = [](const CLogFont& font) {
        return std::tie(font.height, font.width, font.escapement, font.orientation, font.weight, font.italic,
            font.underline, font.strikeOut, font.charSet, font.outPrecision, font.clipPrecision, font.quality,
            font.pitchAndFamily);
    };
    return fields(a) == fields(b) && a.faceName == b.faceName;
}

void LogFontToQFont(CFontWithAngle& font, const CLogFont& record)
{
    font.setFamily(record.faceName);
    // Qt rejects a point size of 0.
    if (record.height > 0)
        font.setPointSizeF(record.height / 10.0);
    font.setBold(record.weight > 699);
    font.setItalic(record.italic);
    font.setUnderline(record.underline);
    font.setStrikeOut(record.strikeOut);
    font.angle = -record.orientation / 10.0;
    const int pitch = record.pitchAndFamily & 3;
    if (pitch == 1 || pitch == 2)
        font.setFixedPitch(pitch == 1);
    SetStyleHint(font, record.pitchAndFamily >> 4);
}

void ApplyLogFontDefaults(CLogFont& record)
{
    if (record.faceName.isEmpty())
        record.SetFaceName(QStringLiteral("Arial"));
    if (record.height == 0)
        record.height = 100;
    if (record.weight == 0)
        record.weight = 400;
}
