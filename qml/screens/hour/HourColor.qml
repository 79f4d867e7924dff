import QtQuick 2.15
import Zenta 1.0

// Gives the colour of an hour, which is its own or else that of its course, and lets the user choose another.
QtObject {
    id: chooser

    property CHour hour: null
    readonly property var courseColor: hour ? hour.courseColor : null
    readonly property bool shown: hour !== null && (hour.colorValid || (courseColor !== null && courseColor.colorValid))
    readonly property color color: !shown ? "transparent" : hour.colorValid ? hour.color : courseColor.color

    function choose() {
        customDialog.show({
            source: "ColorDialog.qml",
            color: shown ? color : undefined,
            listener: {
                colorClicked: chosen => {
                    customDialog.close();
                    if (courseColor)
                        askWholeCourse(chosen);
                    else
                        hour.color = chosen;
                },
                noColorClicked: () => {
                    customDialog.close();
                    (hour.colorValid || !courseColor ? hour : courseColor).resetColor();
                }
            }
        });
    }
    function askWholeCourse(chosen) {
        const labels = {};
        labels[CMessageBox.Yes] = qsTr("Ja, voor alle lesuren");
        labels[CMessageBox.No] = qsTr("Nee, enkel voor deze cel");
        customDialog.show({
            source: "MessageBox.qml",
            title: qsTr("Kleur instellen voor hele cursus?"),
            text: qsTr("Wil je deze kleur gebruiken voor alle lesuren van deze cursus?"),
            buttons: CMessageBox.Yes | CMessageBox.No,
            labels: labels,
            listener: {
                buttonClicked: button => {
                    if (button === CMessageBox.Yes) {
                        // The hour's own colour is removed, because it would hide that of the course.
                        hour.resetColor();
                        courseColor.color = chosen;
                    } else if (button === CMessageBox.No) {
                        hour.color = chosen;
                    }
                }
            }
        });
    }
}
