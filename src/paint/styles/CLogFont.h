#pragma once

#include "base/strings/QCString.h"

#include <QFont>

// A font as cells and report definitions store it.
struct CLogFont
{
    static constexpr int MaxFaceName = 31;

    // Tenths of a point.
    int height = 0;
    int width = 0;
    // Tenths of a degree.
    int escapement = 0;
    int orientation = 0;
    // 400 normal, 700 bold.
    int weight = 0;
    bool italic = false;
    bool underline = false;
    bool strikeOut = false;
    quint8 charSet = 0;
    quint8 outPrecision = 0;
    quint8 clipPrecision = 0;
    quint8 quality = 0;
    // Bits 0 and 1: 1 fixed, 2 variable pitch. Bits 4 to 7: 1 roman, 2 swiss, 3 modern,
    // 4 script, 5 decorative.
    quint8 pitchAndFamily = 0;
    QCString faceName;

    // At most 31 characters.
    void SetFaceName(const QString& name) { faceName = name.left(MaxFaceName); }

    friend bool operator==(const CLogFont& a, const CLogFont& b);
    friend bool operator!=(const CLogFont& a, const CLogFont& b) { return !(a == b); }
};

// A font and how far its texts are turned, in degrees clockwise.
struct CFontWithAngle : QFont
{
    double angle = 0;
};

// What the record doesn't tell stays as it is in the font.
void LogFontToQFont(CFontWithAngle& font, const CLogFont& record);
// Fills what is missing: "Arial", 10 points, normal weight.
void ApplyLogFontDefaults(CLogFont& record);
