#pragma once

#include "base/strings/QCString.h"

#include <QFont>

// A font as cells and report definitions store it.
struct CLogFont
{
    static constexpr int MaxFaceName = 31;

    // The height is in tenths of a point.
    int height = 0;
    int width = 0;
    // Both angles are in tenths of a degree.
    int escapement = 0;
    int orientation = 0;
    // A weight of 400 is normal and 700 is bold.
    int weight = 0;
    bool italic = false;
    bool underline = false;
    bool strikeOut = false;
    quint8 charSet = 0;
    quint8 outPrecision = 0;
    quint8 clipPrecision = 0;
    quint8 quality = 0;
    // Bits 0 and 1 hold the pitch (1 fixed, 2 variable). Bits 4 to 7 hold the family (1 serif, 2 sans serif, 3
    // typewriter, 4 script, 5 decorative).
    quint8 pitchAndFamily = 0;
    QCString faceName;

    void SetFaceName(const QString& name) { faceName = name.left(MaxFaceName); }

    friend bool operator==(const CLogFont& a, const CLogFont& b);
    friend bool operator!=(const CLogFont& a, const CLogFont& b) { return !(a == b); }
};

// A font and how far its texts are turned, in degrees clockwise.
struct CFontWithAngle : QFont
{
    double angle = 0;
};

// Applies the record to the font. The font keeps its size, pitch and style hint where the record gives none.
void LogFontToQFont(CFontWithAngle& font, const CLogFont& record);
// Fills what is missing: "Arial", 10 points, normal weight.
void ApplyLogFontDefaults(CLogFont& record);
