import QtQuick 2.15
import Gallery 1.0

// Argument: `configuration`, that of the day view.
DialogFrame {
    id: frame

    property alias settings: settings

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
    // Pressing it may have ended the typing of a scale factor, whose question must stay.
    buttons: OkButton { onClicked: if (!frame.dialog.hasNestedDialog()) frame.listener.ok() }
}
