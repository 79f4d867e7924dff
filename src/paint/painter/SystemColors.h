#pragma once

#include "base/strings/QCString.h"

#include <QColor>

// Colours are ARGB in all interfaces and records. Files and expressions may hold them in
// the other byte order (0x00BBGGRR).
constexpr QRgb NoColor = 0xff000000;

// NoColor passes unchanged, both ways.
QRgb ColorRefToArgb(quint32 color);
quint32 ArgbToColorRef(QRgb color);

// "#0a0b0c"; empty for NoColor.
QCString FormatColorHex(QRgb color);

// The numbers are those that grids and frames store.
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

// Of the application style's own palette; black for any other number.
QRgb GetSystemColor(SystemColor color);
// Of the palette that the desktop and the user chose.
QRgb GetSysColorArgb(SystemColor color);
