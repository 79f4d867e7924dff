import QtQuick 2.15
import QtQuick.Layouts 1.15
import Zenta 1.0
import Gallery 1.0

// Lets the teacher choose which students follow an hour, and whether that holds once, every week or for the whole
// course. The argument `model` is the hour's studentCourseScheduleModel.
DialogFrame {
    id: frame

    property var model: null
    // True when nobody followed the lesson before either.
    property bool wasCancelled: false
    readonly property bool staysOnClickBeside: true

    // The views ask the model whether the lesson takes place, so a choice that wasn't applied must leave it.
    onOpenChanged: if (!open && model) model.update()

    title: qsTr("Leerlingenconfigurator") + appData.retranslateString
    preferredWidth: stylesheet.px(780)
    // The dialog has its full height from the start, so that folding a class doesn't move it away under the mouse.
    bodyHeight: availableHeight

    function init(args) {
        args.model.update();
        model = args.model;
        wasCancelled = model.isCourseCancelled;
    }
    function apply() {
        if (model.isCourseCancelled && !wasCancelled && model.applyMode !== CStudentCourseScheduleModel.Once)
            askWhenNobodyComes();
        else
            save();
    }
    // Who cancels a single lesson easily leaves the choice on all later ones, which look the same on that day.
    function askWhenNobodyComes() {
        const labels = {};
        labels[CMessageBox.Yes] = qsTr("Enkel dit lesuur");
        labels[CMessageBox.No] = model.applyToAllSchedules ? qsTr("Alle lesuren") : qsTr("Alle weken");
        customDialog.show({
            source: "MessageBox.qml",
            title: qsTr("Wanneer zijn er geen leerlingen?"),
            text: qsTr("In die lesuren zien de leerlingen ook geen huistaken en toetsen meer."),
            buttons: CMessageBox.Yes | CMessageBox.No,
            labels: labels,
            listener: {
                buttonClicked: button => {
                    if (button === CMessageBox.Cancel)
                        return;
                    if (button === CMessageBox.Yes)
                        model.applyMode = CStudentCourseScheduleModel.Once;
                    save();
                }
            }
        });
    }
    function save() {
        if (model.save())
            dialog.close();
        else
            customDialog.show({source: "MessageBox.qml", text: qsTr("Opslaan is mislukt."), buttons: CMessageBox.Ok});
    }

    component Mode: RadioButtonZenta {
        property int mode

        width: column.width
        dense: true
        checked: frame.model !== null && frame.model.applyMode === mode
        onClicked: frame.model.applyMode = mode
    }

    ScrollColumn {
        id: column

        anchors.fill: parent

        Flow {
            width: parent.width
            spacing: stylesheet.margin

            SubTitle {
                height: stylesheet.minimumButtonSize
                verticalAlignment: Text.AlignVCenter
                text: qsTr("Kies de leerlingen ") + appData.retranslateString
            }
            Row {
                spacing: stylesheet.margin

                ButtonZenta {
                    text: qsTr("Alle leerlingen") + appData.retranslateString
                    onClicked: frame.model.checkAllStudents()
                }
                ButtonZenta {
                    text: qsTr("Geen leerlingen") + appData.retranslateString
                    onClicked: frame.model.checkNoStudents()
                }
            }
        }
        Repeater {
            model: frame.model

            CheckGroup {
                width: column.width
                text: model.display
                students: modelData
                state: model.checkState
                Component.onCompleted: expanded = frame.model.rowCount() === 1
                    || model.checkState === Qt.PartiallyChecked
                onStateChosen: model.checkState = state
            }
        }
        SubTitle {
            width: parent.width
            text: qsTr("Toepassen voor") + appData.retranslateString
        }
        Column {
            width: parent.width

            Mode {
                mode: CStudentCourseScheduleModel.Once
                text: qsTr("dit lesuur, enkel de huidige dag") + appData.retranslateString
            }
            Mode {
                mode: CStudentCourseScheduleModel.Hour
                text: qsTr("dit lesuur, alle toekomstige weken") + appData.retranslateString
            }
            Mode {
                mode: CStudentCourseScheduleModel.Course
                text: qsTr("alle lesuren van deze cursus vanaf de huidige dag") + appData.retranslateString
            }
            CheckBoxZenta {
                x: stylesheet.px(28)
                dense: true
                width: column.width - x
                visible: frame.model !== null && frame.model.applyToAllSchedules
                text: qsTr("Lesuurspecifieke configuraties overschrijven") + appData.retranslateString
                checked: frame.model !== null && frame.model.overwriteCourseSchedules
                onToggled: frame.model.overwriteCourseSchedules = checked
            }
        }
    }
    buttons: [
        LayoutSpacer { Layout.fillHeight: false },
        ButtonZenta {
            text: qsTr("Annuleer") + appData.retranslateString
            onClicked: frame.dialog.close()
        },
        ButtonZenta {
            text: qsTr("Toepassen") + appData.retranslateString
            accentuated: true
            onClicked: frame.apply()
        }
    ]
}
