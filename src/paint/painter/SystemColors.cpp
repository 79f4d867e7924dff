#include "paint/painter/SystemColors.h"

#include <QApplication>
#include <QPalette>
#include <QStyle>

namespace {

quint32 SwapRedAndBlue(quint32 color)
{
    return (color & 0xff) << 16 | (color & 0xff00) | (color >> 16 & 0xff);
}

QRgb PickColor(const QPalette& palette, SystemColor color)
{
    static constexpr struct
    {
        SystemColor color;
        QPalette::ColorRole role;
    } Roles[] = {
        {SystemColor::Background, QPalette::Window},
        {SystemColor::InactiveCaption, QPalette::Window},
        {SystemColor::Window, QPalette::Base},
        {SystemColor::WindowText, QPalette::WindowText},
        {SystemColor::Highlight, QPalette::Highlight},
        {SystemColor::HighlightText, QPalette::HighlightedText},
        {SystemColor::ButtonFace, QPalette::Button},
        {SystemColor::ButtonShadow, QPalette::Dark},
        {SystemColor::ButtonText, QPalette::ButtonText},
        {SystemColor::ButtonHighlight, QPalette::BrightText},
        {SystemColor::DarkShadow, QPalette::Dark},
        {SystemColor::Light, QPalette::Light},
        {SystemColor::ToolTipText, QPalette::ToolTipText},
        {SystemColor::ToolTipBase, QPalette::ToolTipBase},
    };
    for (const auto& entry : Roles) {
        if (entry.color == color)
            return palette.color(entry.role).rgb();
    }
    return qRgb(0, 0, 0);
}

} // namespace

QRgb ColorRefToArgb(quint32 color)
{
    return color == NoColor ? NoColor : 0xff000000 | SwapRedAndBlue(color);
}

quint32 ArgbToColorRef(QRgb color)
{
    return color == NoColor ? NoColor : SwapRedAndBlue(color);
}

QCString FormatColorHex(QRgb color)
{
    return color == NoColor ? QCString() : QCString(QColor(color).name());
}

QRgb GetSystemColor(SystemColor color)
{
    return PickColor(QApplication::style()->standardPalette(), color);
}

QRgb GetSysColorArgb(SystemColor color)
{
    return PickColor(QGuiApplication::palette(), color);
}
