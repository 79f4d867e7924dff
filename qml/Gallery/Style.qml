import QtQuick 2.15
import QtQuick.Window 2.15

// The look of every screen, which reads it as `stylesheet`: the window makes one
// style sheet and all documents below it see that name. No control has a size, a
// font or a colour of its own.
//
// Window
//   mainWindow              set by the window; its width decides the flags
//   scaleFactor             1 is 100 %; every size below follows it
//   smallScreenWidth        the window is narrower than 600 pixels at 100 %
//   smallScreen             one panel at a time
//   pixelDensity            pixels a millimetre
//   devicePixelRatio        the screen's own pixels for each pixel of the sizes below
// Sizes                     at 100 %
//   minimumButtonSize  40   what is pressed is never smaller, nor than 7 mm
//   rowHeight          28   a line in a dense list
//   marginSmall         4   between parts of one thing
//   margin              8   between things
//   marginLarge        16   between groups, and inside dialogs
//   dialogMargin       24   around dialogs
//   iconSize           24   the grid that the images are drawn on
//   iconSizeSmall      16   an image within a line of text
//   borderWidth, focusWidth, radius
//   dialogWidth       600   the widest dialog
//   sidePanelWidth    340   calendar and settings beside a view
//   textWidth         820   lines longer than this are hard to read
// Type
//   fontFamily, fontPixelSizeSmall 12, fontPixelSizeDense 13, fontPixelSize 14,
//   fontPixelSizeSubTitle 16, fontPixelSizeTitle 20
// Colours                   every text has a contrast of 4.5 : 1 with what it stands on
//   background              the window
//   surface                 what lies on it: hours, panels, dialogs, input fields
//   surfaceHover, surfacePressed
//   text, textSecondary     on background and surface
//   accent, accentText      the one thing to press; what stands on it
//   selection               a chosen row or day, with `text` on it
//   border, inputBorder     separates; outlines what can be filled in
//   focusColor              the frame around what the keyboard reaches
//   error, success          as text on background and surface
//   titleBackground         headings of days and of infos made by teachers
//   toolBarText, toolBarSelection, toolBarSelectionText, toolBarFocusColor
//   overlay, overlayOpacity lies behind a dialog
//   copyTarget              an hour that an info will be copied to
//   present, tooLate, absent, notExpected
//   lightText               on overlay, copyTarget and the four colours of attendance
// Gradients
//   toolBarGradient         behind the tool bar
//   errorGradient           an hour that doesn't take place, with `text` on it
// Functions
//   px(size)                a size at 100 % in pixels of this window
//   hourColor(colour)       a colour that the user chose for hours, as this style shows it
//   markColor(colour)       the colour of a category, for dots and stripes
//   textOn(colour)          black or white, whichever reads better on it
Item {
    id: style

    property var mainWindow: null
    property real scaleFactor: 1
    // The scale factor, limited to the range that the settings dialog accepts, so that the dialog stays usable.
    readonly property real zoom: Math.min(Math.max(scaleFactor, 0.1), 10)

    readonly property bool smallScreenWidth: mainWindow !== null && mainWindow.width < px(600)
    readonly property bool smallScreen: smallScreenWidth
    // The value is limited because some screens and projectors report a nonsensical density.
    readonly property real pixelDensity: Math.min(Math.max(Screen.pixelDensity, 2), 8)
    readonly property real devicePixelRatio: Screen.devicePixelRatio

    readonly property int minimumButtonSize: Math.max(px(40), Math.round(7 * pixelDensity * zoom))
    readonly property int rowHeight: px(28)
    readonly property int marginSmall: px(4)
    readonly property int margin: px(8)
    readonly property int marginLarge: px(16)
    readonly property int dialogMargin: smallScreenWidth ? px(8) : px(24)
    readonly property int iconSize: px(24)
    readonly property int iconSizeSmall: px(16)
    readonly property int borderWidth: Math.max(1, Math.round(zoom))
    readonly property int focusWidth: Math.max(2, px(2))
    readonly property int radius: px(6)
    readonly property int dialogWidth: px(600)
    readonly property int sidePanelWidth: px(340)
    readonly property int textWidth: px(820)

    property string fontFamily: "Inter"
    readonly property int fontPixelSizeSmall: Math.max(1, px(12))
    readonly property int fontPixelSizeDense: Math.max(1, px(13))
    readonly property int fontPixelSize: Math.max(1, px(14))
    readonly property int fontPixelSizeSubTitle: Math.max(1, px(16))
    readonly property int fontPixelSizeTitle: Math.max(1, px(20))

    property color background: "#15181c"
    property color surface: "#20252b"
    property color surfaceHover: "#2a3038"
    property color surfacePressed: "#343c46"
    property color text: "#eceff2"
    property color textSecondary: "#b0b9c3"
    property color accent: "#8db9f2"
    property color accentText: "#0b1b2e"
    property color selection: "#2c4766"
    property color border: "#363e47"
    property color inputBorder: "#7f8b97"
    property color focusColor: "#ffd166"
    property color error: "#ffb0a8"
    property color success: "#8fd6a0"
    property color titleBackground: "#29313a"
    property color toolBarText: "#eceff2"
    property color toolBarSelection: "#2c4766"
    property color toolBarSelectionText: "#ffffff"
    property color toolBarFocusColor: focusColor
    property color overlay: "#000000"
    property real overlayOpacity: 0.6
    property color copyTarget: "#1c5a8f"
    property color present: "#2a7a3f"
    property color tooLate: "#9a5b00"
    property color absent: "#b3322a"
    property color notExpected: "#5d6874"
    property color lightText: "#ffffff"

    property Gradient toolBarGradient: Gradient {
        GradientStop { position: 0; color: "#272d34" }
        GradientStop { position: 1; color: "#20252b" }
    }
    property Gradient errorGradient: Gradient {
        GradientStop { position: 0; color: "#54302f" }
        GradientStop { position: 1; color: "#35282b" }
    }

    // True for a style with a dark background. Such a style darkens the user's hour colours, which would outshine
    // everything else; a light style only pales them, because a week of full colours looks restless.
    property bool dark: true

    visible: false

    function px(size) {
        return Math.round(size * zoom);
    }

    function hourColor(colour) {
        return dark ? Qt.hsla(Math.max(0, colour.hslHue), colour.hslSaturation * 0.4,
                              0.17 + 0.25 * (1 - colour.hslLightness), 1)
                    : Qt.tint(colour, "#60ffffff");
    }

    function markColor(colour) {
        return dark ? Qt.hsla(Math.max(0, colour.hslHue), colour.hslSaturation, Math.max(colour.hslLightness, 0.62), 1)
                    : colour;
    }

    function textOn(colour) {
        const light = luminance(colour);
        // On colours of medium lightness only pure black has enough contrast.
        return light > 0.3 ? "#10151b" : light > 0.179 ? "#000000" : "#ffffff";
    }

    function luminance(colour) {
        const linear = part => part <= 0.03928 ? part / 12.92 : Math.pow((part + 0.055) / 1.055, 2.4);
        return 0.2126 * linear(colour.r) + 0.7152 * linear(colour.g) + 0.0722 * linear(colour.b);
    }
}
