.pragma library

// Returns "Subject (classes)", or just one of the two when the other is empty.
function join(subject, classes) {
    return subject === "" || classes === "" ? subject + classes : subject + " (" + classes + ")";
}

// The subject is unknown as long as the school's list of subjects didn't arrive.
function subjectOf(course) {
    return course.subject ? course.subject.name : "";
}

function nameOf(course) {
    return join(subjectOf(course), course.classNames);
}
