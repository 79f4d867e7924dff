import QtQuick 2.15

// Lets the user choose a class from the argument `classes`.
ChoiceList {
    title: qsTr("Kies een klas") + appData.retranslateString

    function fill(args) {
        entries = args.classes.map(group => ({text: group.abbreviation, value: group}));
    }
}
