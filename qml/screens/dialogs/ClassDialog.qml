import QtQuick 2.15

// Arguments: `classes`.
ChoiceList {
    title: qsTr("Kies een klas") + appData.retranslateString

    function fill(args) {
        entries = args.classes.map(group => ({text: group.abbreviation, value: group}));
    }
}
