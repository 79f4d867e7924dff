import QtQuick 2.15

// A blue style, with pink for what is chosen or pressed.
Style {
    dark: false
    background: "#e9effb"
    surface: "#ffffff"
    surfaceHover: "#fbeaf2"
    surfacePressed: "#f6d3e3"
    text: "#1a2348"
    textSecondary: "#4c5783"
    accent: "#b81462"
    accentText: "#ffffff"
    selection: "#f9cfe1"
    border: "#ccd7ee"
    inputBorder: "#7380ab"
    focusColor: "#2b48a8"
    error: "#a8200d"
    success: "#1d7a37"
    titleBackground: "#d6e1f7"
    toolBarText: "#ffffff"
    toolBarSelection: "#f6bcd5"
    toolBarSelectionText: "#4a0a2a"
    toolBarFocusColor: "#ffffff"
    overlay: "#141c40"
    overlayOpacity: 0.55
    copyTarget: "#a81259"

    toolBarGradient: Gradient {
        GradientStop { position: 0; color: "#3350ad" }
        GradientStop { position: 1; color: "#2a4398" }
    }
    errorGradient: Gradient {
        GradientStop { position: 0; color: "#f9d5cd" }
        GradientStop { position: 1; color: "#fcebe7" }
    }
}
