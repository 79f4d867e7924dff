import QtQuick 2.15

Style {
    dark: false
    background: "#f1f4f7"
    surface: "#ffffff"
    surfaceHover: "#eaf0f6"
    surfacePressed: "#d9e3ed"
    text: "#18222d"
    textSecondary: "#51606f"
    accent: "#1d5fa8"
    accentText: "#ffffff"
    selection: "#cfe1f5"
    border: "#d6dde4"
    inputBorder: "#768492"
    focusColor: "#b35900"
    error: "#ad2118"
    success: "#1d7a37"
    titleBackground: "#e3eaf1"
    toolBarText: "#2b3a49"
    toolBarSelection: "#1d5fa8"
    toolBarSelectionText: "#ffffff"
    overlay: "#1b2733"
    overlayOpacity: 0.55

    toolBarGradient: Gradient {
        GradientStop { position: 0; color: "#ffffff" }
        GradientStop { position: 1; color: "#f6f8fa" }
    }
    errorGradient: Gradient {
        GradientStop { position: 0; color: "#f8d8d4" }
        GradientStop { position: 1; color: "#fbebe9" }
    }
}
