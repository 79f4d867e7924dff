#pragma once

#include "model/base/EntityItems.h"

namespace Zadeve {

class CCourse;
class CStudent;
class CTeacher;

// Whose agenda is shown, who made an info, whom it is for.
namespace UserType {
constexpr int KwotelClass = 1;
constexpr int Student = 17;
constexpr int Course = 18;
// Neither teacher nor student; may follow students.
constexpr int User = 262;
constexpr int SeveralTargets = 271;
constexpr int Teacher = 285;
// A teacher in older records.
constexpr int OldTeacher = 0;
} // namespace UserType

// The identity of a user: a plain value that can be copied to any thread. The lookups
// ask the in-memory store each time and belong to the GUI thread.
struct CUserNoQObject
{
    bool IsTeacher() const { return type == UserType::Teacher || type == UserType::OldTeacher; }
    bool IsStudent() const { return type == UserType::Student; }
    bool IsCourse() const { return type == UserType::Course; }
    bool IsUser() const { return type == UserType::User; }
    // Nobody. Several targets are somebody, though they have no id.
    bool IsNull() const { return type != UserType::SeveralTargets && (type == NoID || id == NoID); }

    // The id that courses know their teacher by, and the one of the grade book: a
    // student's own, or a teacher's second one.
    int GetTeacherID() const { return HasTeacherFirst() ? id : secondID; }
    int GetKwotelID() const { return HasTeacherFirst() ? secondID : id; }

    // What the user reads: first name and name of a student, name of a teacher,
    // abbreviation of a grade-book class; else empty.
    QString GetName() const;
    // Null unless the identity is one.
    CTeacher* GetTeacher() const;
    CStudent* GetStudent() const;
    CCourse* GetCourse() const;

    // Type and id; the second id doesn't count.
    friend bool operator==(const CUserNoQObject& a, const CUserNoQObject& b) { return a.type == b.type && a.id == b.id; }
    friend bool operator!=(const CUserNoQObject& a, const CUserNoQObject& b) { return !(a == b); }

    int type = NoID;
    int id = NoID;
    int secondID = NoID;

private:
    bool HasTeacherFirst() const { return type == UserType::Course || type == UserType::Teacher; }
};

} // namespace Zadeve
