import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// Edits what a list of recent infos shows. The argument `configuration` is that list's configuration.
DialogFrame {
    id: frame

    property var configuration: null
    readonly property int partColumns: Math.max(1, Math.floor(column.width / stylesheet.px(200)))

    title: qsTr("Instellingen overzicht & maandkalender") + appData.retranslateString
    preferredWidth: stylesheet.px(680)
    bodyHeight: column.contentHeight

    function init(args) {
        configuration = args.configuration;
    }
    function cancel() {
        listener.ok();
    }

    component Part: CheckBoxZenta {
        property int part
        readonly property var parts: frame.configuration ? frame.configuration.infoConfiguration : null

        width: column.width / frame.partColumns
        dense: true
        checked: parts !== null && (parts.visibleParts & part) !== 0
        onToggled: parts.visibleParts = checked ? parts.visibleParts | part : parts.visibleParts & ~part
    }

    ScrollColumn {
        id: column

        anchors.fill: parent

        Loader {
            width: parent.width
            active: frame.configuration !== null
            sourceComponent: ShownInfos { configuration: frame.configuration }
        }
        SubTitle {
            width: parent.width
            topPadding: stylesheet.margin
            text: qsTr("Toon de volgende elementen") + appData.retranslateString
        }
        Grid {
            columns: frame.partColumns

            Part { part: CInfoConfiguration.P_DayOfWeek; text: qsTr("Dag van de week") + appData.retranslateString }
            Part { part: CInfoConfiguration.P_Date; text: qsTr("Datum (dag/maand)") + appData.retranslateString }
            Part { part: CInfoConfiguration.P_Hour; text: qsTr("Uur") + appData.retranslateString }
            Part { part: CInfoConfiguration.P_Subject; text: qsTr("Vak") + appData.retranslateString }
            Part { part: CInfoConfiguration.P_Class; text: qsTr("Klassen") + appData.retranslateString }
            Part { part: CInfoConfiguration.P_Category; text: qsTr("Categorie") + appData.retranslateString }
            Part { part: CInfoConfiguration.P_Creator; text: qsTr("Naam van creator") + appData.retranslateString }
            Part {
                part: CInfoConfiguration.P_ColorCreator
                text: qsTr("Kleur leerling/leerkracht") + appData.retranslateString
            }
            Part { part: CInfoConfiguration.P_Info; text: qsTr("Info") + appData.retranslateString }
        }
    }
    buttons: OkButton { onClicked: frame.listener.ok() }
}
