import QtQuick 2.15

// Asks for the category of a new info; with the argument `withDefaults` the default infos are offered as well. The
// listener's categoryClicked or defaultInfoClicked gets the choice.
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
