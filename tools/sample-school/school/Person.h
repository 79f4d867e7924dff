#pragma once

// The kinds of users, creators and targets, as they are sent.
enum UserType {
    KwotelClassType = 1,
    StudentType = 17,
    CourseType = 18,
    UserAccountType = 262,
    SeveralTargetsType = 271,
    TeacherType = 285
};

// Somebody whose agenda is asked for.
struct Person
{
    int type = 0;
    int id = 0;

    bool IsTeacher() const { return type == TeacherType; }
    bool IsStudent() const { return type == StudentType; }
};
