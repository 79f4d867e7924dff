import QtQuick 2.15

// Lets the user choose a student from the argument `students`.
ChoiceList {
    title: qsTr("Kies een leerling") + appData.retranslateString

    function fill(args) {
        entries = args.students.map(student => ({text: student.name + " " + student.firstName, value: student}));
    }
}
