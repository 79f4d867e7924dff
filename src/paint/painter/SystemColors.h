#pragma once

#include "base/strings/QCString.h"

#include <QColor>

// Colours are ARGB in all interfaces and records. Files and expressions may hold them as a "ColorRef", which has the
// opposite byte order (0x00BBGGRR).
constexpr QRgb NoColor = 0xff000000;

// NoColor passes unchanged through both conversions.
QRgb ColorRefToArgb(quint32 color);
quint32 ArgbToColorRef(QRgb color);

// Returns a text such as "#0a0b0c", or an empty text for NoColor.
QCString FormatColorHex(QRgb color);

// Colours of the desktop's theme. Grids and frames store these numbers.
enum class SystemColor : int {
    Background = 1,
    InactiveCaption = 3,
    Window = 5,
    WindowText = 8,
    Highlight = 13,
    HighlightText = 14,
    ButtonFace = 15,
    ButtonShadow = 17,
    ButtonText = 18,
    ButtonHighlight = 20,
    DarkShadow = 21,
    Light = 22,
    ToolTipText = 23,
    ToolTipBase = 24,
};

// Returns the colour from the widget style's standard palette, or black for an unknown number.
QRgb GetSystemColor(SystemColor color);
// Returns the colour from the application's current palette.
QRgb GetSysColorArgb(SystemColor color);
