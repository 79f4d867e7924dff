import QtQuick 2.15
import QtQuick.Layouts 1.15
import Zenta 1.0
import Gallery 1.0

// The dialog that edits the hour in the argument `hour`, with buttons for new infos, attendance and students.
DialogFrame {
    id: frame

    property CHour hour: null
    property alias editor: editor
    readonly property bool hasAttendance: appData.hasAbsent && appData.showedUser.isTeacher
        && hour !== null && hour.course !== null
    readonly property bool submitted: hasAttendance && hour.attendanceSubmitted

    // Closing the editor asks for a save, so that the user's text is on disk however the program ends later.
    onOpenChanged: if (!open) appData.SaveEditedHour()

    title: (hour && hour.displayText !== "" ? hour.displayText : qsTr("Buiten lessenrooster"))
        + appData.retranslateString
    preferredWidth: stylesheet.px(760)
    bodyHeight: editor.contentHeight
    buttonsHeight: actions.height

    function init(args) {
        hour = args.hour;
        add.forceActiveFocus(Qt.TabFocusReason);
    }
    function replaceHiddenFocus() {
        if (!editor.isFocusHidden)
            return;
        // A text that somebody else deleted may have had the cursor. The next key must press no button then.
        if (editor.cursor)
            dialog.takeFocus();
        else
            add.forceActiveFocus(Qt.TabFocusReason);
    }
    function cancel() {
        // Text that an input method is still composing must reach the info before the dialog closes.
        Qt.inputMethod.commit();
        dialog.close();
    }
    function addInfo() {
        customDialog.show({
            source: "AddNewInfoDialog.qml",
            withDefaults: true,
            listener: {
                categoryClicked: category => {
                    customDialog.close();
                    editor.edit(hour.AddInfo(category));
                },
                defaultInfoClicked: defaultInfo => {
                    customDialog.close();
                    editor.edit(hour.AddDefaultInfo(defaultInfo));
                }
            }
        });
    }
    function linkCourse() {
        const courses = appData.GetOwnCourses(hour.start).qmlList;
        customDialog.show({
            source: "CourseDialog.qml",
            courses: Array.from(courses),
            listener: {
                itemClicked: course => {
                    customDialog.close();
                    // The button is about to go.
                    if (link.activeFocus)
                        add.forceActiveFocus(Qt.TabFocusReason);
                    hour.course = course.course;
                }
            }
        });
    }

    // A click leaves the cursor in the text, so that typing goes on there and presses no button.
    component Action: ButtonZenta {
        focusPolicy: Qt.TabFocus
    }

    HourEditor {
        id: editor

        anchors.fill: parent
        hour: frame.hour
        // When an info is deleted, the focus must not stay on its hidden delete button.
        onIsFocusHiddenChanged: if (isFocusHidden) Qt.callLater(frame.replaceHiddenFocus)
        onCopyRequested: {
            appData.copyInfo = info;
            frame.cancel();
        }
    }
    buttons: [
        Flow {
            id: actions

            Layout.fillWidth: true
            spacing: stylesheet.margin

            Action {
                id: add

                text: qsTr("Nieuw") + appData.retranslateString
                image: "Add"
                onClicked: frame.addInfo()
            }
            Action {
                id: link

                visible: frame.hour !== null && frame.hour.mayLinkCourse
                text: qsTr("Koppel cursus") + appData.retranslateString
                image: "Link"
                onClicked: frame.linkCourse()
            }
            Action {
                visible: frame.hour !== null && frame.hour.hasPlanningAssistent
                text: qsTr("Klasagenda") + appData.retranslateString
                image: "Planning"
                onClicked: customDialog.show({source: "PlanningAssistentDialog.qml", hour: frame.hour})
            }
            Action {
                visible: frame.hasAttendance
                text: qsTr("Aanwezigen") + appData.retranslateString
                image: frame.submitted ? "Absents" : ""
                onClicked: customDialog.show({source: "AbsentDialog.qml", model: frame.hour.absentModel,
                                              hourText: frame.title})
            }
            Action {
                visible: frame.hour !== null && frame.hour.mayLinkStudents
                text: qsTr("Leerlingen") + appData.retranslateString
                image: "Students"
                onClicked: customDialog.show({source: "StudentConfigurator.qml",
                                              model: frame.hour.studentCourseScheduleModel})
            }
        },
        OkButton {
            focusPolicy: Qt.TabFocus
            onClicked: frame.cancel()
        }
    ]
}
