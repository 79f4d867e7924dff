import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// The settings of the program. All of them take effect at once.
ScrollColumn {
    id: view

    property var configuration: null
    property alias scaleField: scaleField

    spacing: stylesheet.marginLarge

    function hasOption(option) {
        return configuration !== null && (configuration.options & option) !== 0;
    }
    function setOption(option, on) {
        configuration.options = on ? configuration.options | option : configuration.options & ~option;
    }
    // A wrong factor can put the settings out of reach, so it is undone unless the user confirms it in time.
    function setScaleFactor(percent) {
        undoScaleFactor.previous = globalProperty.scaleFactor;
        globalProperty.TryScaleFactor(percent / 100);
        customDialog.show({
            source: "MessageBox.qml",
            title: qsTr("Nieuwe schaalfactor"),
            text: qsTr("Wilt u de nieuwe schaalfactor behouden?\n"),
            buttons: CMessageBox.Yes | CMessageBox.No,
            defaultButton: CMessageBox.No,
            timeout: 15,
            listener: undoScaleFactor
        });
    }

    component Option: CheckBoxZenta {
        property int option

        width: parent.width
        checked: view.hasOption(option)
        onToggled: view.setOption(option, checked)
    }

    SettingsGroup {
        title: qsTr("Opties dag-/weekplanning") + appData.retranslateString

        Option {
            option: CDayConfiguration.O_ShowCategoryName
            text: qsTr("Toon naam rubriek") + appData.retranslateString
        }
        Option {
            option: CDayConfiguration.O_ShowCourseStartEnd
            text: qsTr("Toon start- en einduur van lesuur") + appData.retranslateString
        }
        Flow {
            width: parent.width
            spacing: stylesheet.margin

            CheckBoxZenta {
                id: limited

                width: Math.min(implicitWidth, parent.width)
                text: qsTr("Max aantal getoonde lijnen van agenda-item") + appData.retranslateString
                checked: view.configuration !== null && view.configuration.hasMaxPreviewLines
                onToggled: {
                    if (checked)
                        view.configuration.maxPreviewLines = 3;
                    else
                        view.configuration.hasMaxPreviewLines = false;
                }
            }
            NumberField {
                visible: limited.checked
                value: view.configuration ? view.configuration.maxPreviewLines : 0
                from: 1
                to: 99
                onEdited: view.configuration.maxPreviewLines = number
            }
        }
    }
    DefaultInfos {}
    SettingsGroup {
        title: qsTr("Taal") + appData.retranslateString

        Repeater {
            id: languages

            model: appData.GetLanguageSelectionModel()

            RadioButtonZenta {
                width: parent.width
                text: model.display
                checked: model.checkState
                onClicked: model.checkState = true
            }
        }
    }
    SettingsGroup {
        title: qsTr("Kleurenpalet") + appData.retranslateString

        Repeater {
            model: [{style: CProperty.S_BLACK, text: qsTr("Zwart") + appData.retranslateString},
                    {style: CProperty.S_BLUE_PINK, text: qsTr("Blauw/Roos") + appData.retranslateString},
                    {style: CProperty.S_WHITE, text: qsTr("Wit") + appData.retranslateString}]

            RadioButtonZenta {
                width: parent.width
                text: modelData.text
                checked: globalProperty.style === modelData.style
                onClicked: globalProperty.style = modelData.style
            }
        }
    }
    SettingsGroup {
        title: qsTr("Beeld") + appData.retranslateString

        Flow {
            width: parent.width
            spacing: stylesheet.margin

            TextZenta {
                height: stylesheet.minimumButtonSize
                verticalAlignment: Text.AlignVCenter
                text: qsTr("Locatie kalender ") + appData.retranslateString
            }
            Row {
                spacing: stylesheet.margin

                RadioButtonZenta {
                    text: qsTr("Links") + appData.retranslateString
                    checked: globalProperty.calendarLocation === CProperty.Left
                    onClicked: globalProperty.calendarLocation = CProperty.Left
                }
                RadioButtonZenta {
                    text: qsTr("Rechts") + appData.retranslateString
                    checked: globalProperty.calendarLocation === CProperty.Right
                    onClicked: globalProperty.calendarLocation = CProperty.Right
                }
            }
        }
        NumberField {
            id: scaleField

            text: qsTr("Schaalfactor(%) ") + appData.retranslateString
            value: Math.round(100 * globalProperty.scaleFactor)
            from: 10
            to: 1000
            onEdited: view.setScaleFactor(number)
        }
    }
    SettingsGroup {
        title: qsTr("Versie") + appData.retranslateString

        VersionText {
            width: parent.width
        }
    }
    SettingsGroup {
        title: qsTr("Acties") + appData.retranslateString

        ButtonZenta {
            text: qsTr("Herstel webdata") + appData.retranslateString
            onClicked: appData.ReDownloadTables()
        }
    }
}
