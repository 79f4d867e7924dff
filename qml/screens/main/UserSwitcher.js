// Switches between the agendas of students. A teacher chooses a student through course and class; a user account
// chooses among the students that are linked to it.
class CUserSwitcher {
    constructor() {
        // The students are kept by id, because a download replaces the student objects.
        this.ids = [];
        this.index = -1;
    }

    // Called whenever the user data stop being ready. A synchronisation causes that too, so the list is kept as long as
    // a student is shown.
    reset() {
        if (appData.showedUser.isShowOwn) {
            this.ids = [];
            this.index = -1;
        }
    }

    next() { this.move(1); }
    previous() { this.move(-1); }

    move(step) {
        if (this.ids.length > 0)
            this.show(this.ids, (this.index + step + this.ids.length) % this.ids.length);
    }

    // Shows the student at `index` and downloads both neighbours ahead. Returns false when the student can't be shown.
    show(ids, index, isAskedFor = true) {
        const student = step => appData.findStudent(ids[(index + step + ids.length) % ids.length]);
        if (!appData.ShowStudent(student(0), isAskedFor))
            return false;
        this.ids = ids;
        this.index = index;
        if (ids.length > 1) {
            appData.DownloadStudent(student(1));
            appData.DownloadStudent(student(-1));
        }
        return true;
    }

    switchToFirstStudentForUser() {
        return this.show(Array.from(appData.ownStudents, student => student.id), 0, false);
    }

    switchToStudentForUser() {
        this.chooseStudent(Array.from(appData.ownStudents), qsTr("Er zijn geen leerlingen aan u gekoppeld."));
    }

    switchToStudentForTeacher() {
        const courses = Array.from(appData.GetOwnCourses(calendar.showDate).qmlList);
        const choose = () => customDialog.show({
            source: "CourseDialog.qml",
            courses: courses,
            withOwn: true,
            listener: { itemClicked: course => this.courseClicked(course) }
        });
        if (courses.length > 0)
            choose();
        else
            this.tell(qsTr("Geen leerlingen"),
                      qsTr("Je hebt geen cursussen en kan daardoor geen agenda's van leerlingen bekijken."),
                      appData.showedUser.isShowOwn ? undefined : choose);
    }

    courseClicked(course) {
        if (!course) {
            this.closeChoice();
            showOwnZadeve();
            return;
        }
        const classes = Array.from(course.courseClasses);
        if (classes.length === 0)
            this.tell("", qsTr("Aan deze cursus zijn geen klassen gekoppeld, "
                               + "er zijn dus ook geen agenda's van leerlingen."));
        else if (classes.length === 1)
            this.classClicked(classes[0]);
        else
            customDialog.showNext({
                source: "ClassDialog.qml",
                classes: classes,
                listener: { itemClicked: group => this.classClicked(group) }
            });
    }

    classClicked(group) {
        this.chooseStudent(Array.from(group.students), qsTr("Deze klas bevat geen leerlingen."));
    }

    chooseStudent(students, emptyText) {
        if (students.length === 0) {
            this.tell("", emptyText);
            return;
        }
        customDialog.showNext({
            source: "StudentDialog.qml",
            students: students,
            listener: {
                itemClicked: student => {
                    this.closeChoice();
                    this.show(students.map(one => one.id), students.indexOf(student));
                }
            }
        });
    }

    // The view gets the keyboard, because the button that opened the choice would open it again at the next Return.
    closeChoice() {
        customDialog.close();
        agenda.followView();
    }

    tell(title, text, then) {
        customDialog.show({
            source: "MessageBox.qml",
            title: title,
            text: text,
            buttons: CMessageBox.Ok,
            listener: { buttonClicked: () => { if (then) then(); } }
        });
    }
}
