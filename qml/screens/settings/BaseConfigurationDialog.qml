import QtQuick 2.15
import Gallery 1.0

// The dialog with the program's settings. The argument `configuration` is the configuration of the day view.
DialogFrame {
    id: frame

    property alias settings: settings

    // The default items are texts of the user, so they must be on disk soon, as after the hour editor.
    onOpenChanged: if (!open) appData.RequestSave()

    title: qsTr("Instellingen") + appData.retranslateString
    preferredWidth: stylesheet.px(680)
    bodyHeight: settings.contentHeight

    function init(args) {
        settings.configuration = args.configuration;
    }
    function cancel() {
        listener.ok();
    }

    BaseConfiguration {
        id: settings

        anchors.fill: parent
    }
    // The press may have ended the typing of a scale factor; the question that this brings up must stay open.
    buttons: OkButton { onClicked: if (!frame.dialog.hasNestedDialog()) frame.listener.ok() }
}
