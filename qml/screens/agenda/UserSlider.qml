import QtQuick 2.15
import Gallery 1.0

// The heading of a view, with the name of the agenda's owner. Its arrows go to the previous and next student or, where
// there is no other one, to the previous and next day or week.
HeaderSlider {
    id: slider

    property string heading
    property bool weekSteps: false

    // True when the arrows switch between students: not in one's own agenda, nor for the parents of an only child.
    readonly property bool userNavigation: !appData.showedUser.isShowOwn
        && (!appData.loginUser.isUser || appData.ownStudents.length > 1)

    previousText: (userNavigation ? qsTr("Vorige leerling") : weekSteps ? qsTr("Vorige week") : qsTr("Vorige dag"))
        + " (Alt+←)" + appData.retranslateString
    nextText: (userNavigation ? qsTr("Volgende leerling") : weekSteps ? qsTr("Volgende week") : qsTr("Volgende dag"))
        + " (Alt+→)" + appData.retranslateString

    Shortcut {
        sequence: "Alt+Left"
        enabled: slider.visible && !dialogOpen
        onActivated: slider.previous()
    }
    Shortcut {
        sequence: "Alt+Right"
        enabled: slider.visible && !dialogOpen
        onActivated: slider.next()
    }

    onPrevious: {
        if (userNavigation)
            userSwitcher.previous();
        else if (weekSteps)
            calendar.previousWeek();
        else
            calendar.previousDay();
    }
    onNext: {
        if (userNavigation)
            userSwitcher.next();
        else if (weekSteps)
            calendar.nextWeek();
        else
            calendar.nextDay();
    }

    Row {
        id: texts

        anchors.centerIn: parent
        spacing: stylesheet.margin

        Image {
            id: photo

            readonly property bool wanted: appData.loginUser.isTeacher && appData.showedUser.isStudent

            visible: wanted && status === Image.Ready
            height: stylesheet.minimumButtonSize
            width: visible ? height : 0
            fillMode: Image.PreserveAspectFit
            asynchronous: true
            source: wanted ? "image://StudentPhoto/" + appData.showedUser.id : ""
        }
        SubTitle {
            anchors.verticalCenter: parent.verticalCenter
            width: Math.min(implicitWidth,
                            texts.parent.width - photo.width - owner.width - (photo.visible ? 2 : 1) * texts.spacing)
            visible: text !== ""
            text: slider.heading
            elide: Text.ElideRight
            wrapMode: Text.NoWrap
        }
        TextZenta {
            id: owner

            anchors.verticalCenter: parent.verticalCenter
            width: Math.min(implicitWidth, Math.min(slider.width, slider.span) * 0.45)
            text: appData.showedUser.isNull ? "" : appData.showedUsername
            color: stylesheet.textSecondary
            elide: Text.ElideRight
        }
    }
}
