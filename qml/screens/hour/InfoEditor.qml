import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// One info in the hour editor. Every change goes into the info at once; `editing`
// keeps a half-typed text from being saved and sent to the students, as long as
// the cursor is in the field.
Rectangle {
    id: editor

    property CInfo info: null
    readonly property bool editable: info !== null && info.editable
    // True in the lesson of a colleague, which is in the user's agenda because he wrote something there.
    property bool inColleaguesLesson: false
    readonly property bool isForCourse: info !== null && info.course !== null
        && (info.target.isCourse || inColleaguesLesson && info.target.isNull)
    // Tells for whom the item is where that may surprise. In somebody else's agenda even a private note is for him. In
    // a colleague's lesson the next item is for the class, although the first one was for a single student. And a
    // course that is linked to an hour gets what was the user's own until then.
    readonly property string readers: !editable ? "" : !info.readEditable ? info.targetNames
        : isForCourse && !info.category.isPrivate ? info.course.classNames : ""

    signal copyRequested(CInfo info)

    visible: info !== null && !info.deleted
    height: visible ? body.y + body.height + stylesheet.margin : 0
    radius: stylesheet.radius
    color: stylesheet.surface
    border.width: stylesheet.borderWidth
    border.color: stylesheet.border

    function edit() {
        if (body.item.edit)
            body.item.edit();
    }
    function askDelete() {
        const shown = info;
        customDialog.show({
            source: "MessageBox.qml",
            title: qsTr("Bent u zeker dat u dit item wil verwijderen?"),
            text: (shown.category ? shown.category.name + ": " : "") + shown.text,
            buttons: CMessageBox.Yes | CMessageBox.No,
            listener: {
                buttonClicked: button => {
                    if (button === CMessageBox.Yes)
                        shown.deleted = true;
                }
            }
        });
    }

    // A click leaves the cursor in the text, so that typing goes on there and presses no button.
    component Tool: ImageButtonZenta {
        focusPolicy: Qt.TabFocus
    }

    Rectangle {
        visible: editor.info !== null && editor.info.category !== null && editor.info.category.colorValid
        x: stylesheet.borderWidth
        y: stylesheet.radius
        width: stylesheet.px(4)
        height: parent.height - 2 * y
        color: visible ? stylesheet.markColor(editor.info.category.color) : "transparent"
    }
    Tool {
        id: mark

        readonly property bool read: editor.info !== null && editor.info.read

        x: stylesheet.marginSmall
        enabled: editor.info !== null && editor.info.readEditable
        image: read ? "Read" : "Unread"
        imageSize: stylesheet.px(20)
        textColor: stylesheet.textSecondary
        toolTip: qsTr("Afgewerkt") + appData.retranslateString
        Accessible.checked: read
        onClicked: editor.info.read = !read
    }
    TextZenta {
        id: category

        anchors { left: mark.right; verticalCenter: tools.verticalCenter }
        width: Math.min(implicitWidth, tools.x - x)
        text: editor.info && editor.info.category ? editor.info.category.name : ""
        font.weight: Font.DemiBold
        elide: Text.ElideRight
    }
    TextZenta {
        anchors { left: category.right; right: tools.left; leftMargin: stylesheet.margin }
        height: tools.height
        visible: editor.readers !== ""
        text: qsTr("Dit item is zichtbaar voor:") + " " + editor.readers + appData.retranslateString
        color: stylesheet.textSecondary
        font.pixelSize: stylesheet.fontPixelSizeSmall
        verticalAlignment: Text.AlignVCenter
        wrapMode: Text.Wrap
        elide: Text.ElideRight
    }
    Row {
        id: tools

        anchors { right: parent.right; rightMargin: stylesheet.marginSmall }
        height: stylesheet.minimumButtonSize

        Tool {
            readonly property bool targeted: editor.info !== null && !editor.info.target.isNull

            // `course` is read only so that the info is asked again when the hour gets a course.
            visible: editor.info !== null && editor.info.course !== undefined && editor.info.mayLinkStudent()
            image: "Students"
            toolTip: qsTr("Zichtbaar voor") + appData.retranslateString
            baseColor: targeted ? stylesheet.selection : "transparent"
            onClicked: customDialog.show({source: "InfoStudentTarget.qml", info: editor.info})
        }
        Tool {
            visible: editor.editable
            image: "Copy"
            toolTip: qsTr("Kopiëren naar andere lesuren") + appData.retranslateString
            onClicked: editor.copyRequested(editor.info)
        }
        Tool {
            visible: editor.editable
            image: "Delete"
            toolTip: qsTr("Verwijderen") + appData.retranslateString
            onClicked: editor.askDelete()
        }
    }
    Loader {
        id: body

        x: stylesheet.margin + stylesheet.marginSmall
        y: tools.height
        width: parent.width - x - stylesheet.margin
        sourceComponent: editor.editable ? input : text
    }
    Component {
        id: input

        TextEditZenta {
            id: textEdit

            readonly property CInfo info: editor.info
            readonly property string stored: info ? info.text : ""
            // A message that comes up takes the focus for a while, but doesn't end the sentence. Within its own
            // dialog the field keeps the focus meanwhile.
            readonly property bool hasCursor: activeFocus
                || (focus && (messages.activeFocus || workingMessage.activeFocus))

            function edit() {
                forceActiveFocus(Qt.OtherFocusReason);
                cursorPosition = length;
                Qt.inputMethod.show();
            }
            function setEditing(editing) {
                if (info)
                    info.editing = editing;
            }

            Accessible.name: info && info.category ? info.category.name : ""
            onStoredChanged: if (text !== stored) text = stored
            onTextChanged: if (activeFocus && info) info.text = text
            onHasCursorChanged: setEditing(hasCursor)
            Component.onCompleted: text = stored
            Component.onDestruction: setEditing(false)
        }
    }
    Component {
        id: text

        LinkTextZenta {
            text: editor.info ? editor.info.textHTML + appData.escapeHtml(editor.info.extraInfo) : ""
            firstLink: editor.info ? editor.info.firstLink : ""
            onLinkActivated: openLink(link)
        }
    }
}
