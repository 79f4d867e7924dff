// Switches between the agendas of students: the teacher's through course and class,
// a user account's through the students linked to it.
class CUserSwitcher {
    constructor() {
        this.students = [];
        this.index = -1;
    }

    // The list serves as long as one of its students is shown: a synchronisation
    // makes the data unready as well.
    reset() {
        if (appData.showedUser.isShowOwn) {
            this.students = [];
            this.index = -1;
        }
    }

    next() { this.move(1); }
    previous() { this.move(-1); }

    move(step) {
        // Students that a new download replaced are no longer there.
        const students = this.students.filter(student => student && student.id !== undefined);
        if (students.length > 0)
            this.show(students, (this.index + step + students.length) % students.length);
    }

    show(students, index) {
        if (!appData.ShowStudent(students[index]))
            return;
        this.students = students;
        this.index = index;
        if (students.length > 1) {
            appData.DownloadStudent(students[(index + 1) % students.length]);
            appData.DownloadStudent(students[(index + students.length - 1) % students.length]);
        }
    }

    switchToFirstStudentForUser() {
        this.show(this.toArray(appData.ownStudents), 0);
    }

    switchToStudentForUser() {
        this.chooseStudent(this.toArray(appData.ownStudents), qsTr("Er zijn geen leerlingen aan u gekoppeld."));
    }

    switchToStudentForTeacher() {
        const courses = this.toArray(appData.GetOwnCourses(calendar.showDate).qmlList);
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
            customDialog.close();
            showOwnZadeve();
            return;
        }
        const classes = this.toArray(course.courseClasses);
        if (classes.length === 0)
            this.tell("", qsTr("Aan deze cursus zijn geen klassen gekoppeld, er zijn dus ook geen agenda's van leerlingen."));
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
        this.chooseStudent(this.toArray(group.students), qsTr("Deze klas bevat geen leerlingen."));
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
                    customDialog.close();
                    this.show(students, students.indexOf(student));
                }
            }
        });
    }

    tell(title, text, then) {
        customDialog.show({
            source: "MessageBox.qml",
            title: title,
            text: text,
            buttons: 0x400,
            listener: { buttonClicked: () => { if (then) then(); } }
        });
    }

    toArray(list) {
        const array = [];
        for (let i = 0; i < list.length; ++i)
            array.push(list[i]);
        return array;
    }
}
