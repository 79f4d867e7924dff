import QtQuick 2.15
import Gallery 1.0

// The check boxes that choose which infos the week or the list of recent infos shows.
Column {
    id: view

    property var configuration: null
    // Who created an info only counts in a student's agenda.
    readonly property bool showsCreators: configuration.isShowCreatorsEditable && appData.showedUser.isStudent

    CheckBoxZenta {
        width: parent.width
        visible: view.configuration.isShowReadEditable
        text: qsTr("Verberg de afgewerkte items") + appData.retranslateString
        checked: !view.configuration.showRead
        onToggled: view.configuration.showRead = !checked
    }
    SubTitle {
        width: parent.width
        topPadding: stylesheet.margin
        bottomPadding: stylesheet.marginSmall
        text: qsTr("Getoonde categorieën") + appData.retranslateString
    }
    Grid {
        id: categories

        columns: Math.max(1, Math.floor(view.width / stylesheet.px(200)))
        bottomPadding: stylesheet.marginSmall

        Repeater {
            model: view.configuration.showedInfoCategories

            CheckBoxZenta {
                width: view.width / categories.columns
                dense: true
                text: model.display
                checked: model.visible
                onToggled: model.visible = checked
            }
        }
    }
    ButtonZenta {
        width: Math.min(implicitWidth, parent.width)
        text: qsTr("Niets/alles selecteren") + appData.retranslateString
        onClicked: view.configuration.showedInfoCategories.toggleAll()
    }
    SubTitle {
        width: parent.width
        visible: view.showsCreators
        topPadding: stylesheet.marginLarge
        bottomPadding: stylesheet.marginSmall
        text: qsTr("Toon items gecreëerd door ...") + appData.retranslateString
    }
    CheckBoxZenta {
        width: parent.width
        dense: true
        visible: view.showsCreators
        text: qsTr("Leerkrachten") + appData.retranslateString
        checked: view.configuration.showTeacher
        onToggled: view.configuration.showTeacher = checked
    }
    CheckBoxZenta {
        width: parent.width
        dense: true
        visible: view.showsCreators
        text: qsTr("Leerling") + appData.retranslateString
        checked: view.configuration.showStudent
        onToggled: view.configuration.showStudent = checked
    }
}
