import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// The texts that the user keeps ready for new infos.
SettingsGroup {
    id: view

    title: qsTr("Standaard items") + appData.retranslateString

    function edit(info) {
        customDialog.show({source: "DefaultInfoEditor.qml", info: info});
    }
    function add() {
        customDialog.show({
            source: "AddNewInfoDialog.qml",
            listener: {
                categoryClicked: category => {
                    customDialog.close();
                    edit(appData.defaultInfos.Add(category));
                }
            }
        });
    }
    function askDelete(info) {
        customDialog.show({
            source: "MessageBox.qml",
            title: qsTr("Bent u zeker dat u dit standaard item wil verwijderen?"),
            text: (info.category ? info.category.name + ": " : "") + info.text,
            buttons: CMessageBox.Yes | CMessageBox.No,
            listener: {
                buttonClicked: button => {
                    if (button !== CMessageBox.Yes)
                        return;
                    info.deleted = true;
                    // The button that had the focus goes with its row.
                    addButton.forceActiveFocus(Qt.TabFocusReason);
                }
            }
        });
    }

    Repeater {
        model: appData.defaultInfos

        Item {
            readonly property var info: modelData

            visible: !info.deleted
            width: parent.width
            height: choice.height

            MenuItemZenta {
                id: choice

                width: parent.width - remove.width
                leftPadding: stylesheet.marginSmall
                wrapMode: Text.Wrap
                text: (parent.info.category ? parent.info.category.name + ": " : "") + parent.info.text
                onClicked: view.edit(parent.info)
            }
            ImageButtonZenta {
                id: remove

                anchors.right: parent.right
                image: "Delete"
                toolTip: qsTr("Verwijderen") + appData.retranslateString
                onClicked: view.askDelete(parent.info)
            }
        }
    }
    ButtonZenta {
        id: addButton

        text: qsTr("Nieuw standaard item") + appData.retranslateString
        image: "Add"
        onClicked: view.add()
    }
}
