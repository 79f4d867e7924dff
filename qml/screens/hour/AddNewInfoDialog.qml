import QtQuick 2.15

// Arguments: `withDefaults` to offer the default infos as well. The listener's
// categoryClicked or defaultInfoClicked gets the choice.
DialogFrame {
    id: frame

    property bool withDefaults: false

    title: qsTr("Kies een rubriek") + appData.retranslateString
    preferredWidth: stylesheet.px(520)
    bodyHeight: choice.contentHeight

    function init(args) {
        withDefaults = Boolean(args.withDefaults);
        choice.focusFirst();
    }

    AddNewInfo {
        id: choice

        anchors.fill: parent
        withDefaults: frame.withDefaults
        onCategoryClicked: frame.listener.categoryClicked(category)
        onDefaultInfoClicked: frame.listener.defaultInfoClicked(defaultInfo)
    }
}
