#pragma once

#include "model/base/EntityItems.h"

namespace Zadeve {

class CCourse;
class CStudent;
class CTeacher;

// The kinds of identity that can own an agenda, create an info or be its target. The numbers are stored and uploaded.
namespace UserType {
constexpr int KwotelClass = 1;
constexpr int Student = 17;
constexpr int Course = 18;
// A user who is neither teacher nor student, and who may follow students.
constexpr int User = 262;
constexpr int SeveralTargets = 271;
constexpr int Teacher = 285;
// Older records use this number for a teacher.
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
    // True when the identity names nobody. SeveralTargets counts as somebody, although it has no id.
    bool IsNull() const { return type != UserType::SeveralTargets && (type == NoID || id == NoID); }
    // True when an info with this target is meant for somebody. A type without an id stands for everybody of that type,
    // such as all teachers.
    bool IsTarget() const { return type != NoID; }

    // A teacher has two ids: courses refer to GetTeacherID, and the grade book (Kwotel) to GetKwotelID. For a student,
    // GetKwotelID is the student's own id.
    int GetTeacherID() const { return HasTeacherFirst() ? id : secondID; }
    int GetKwotelID() const { return HasTeacherFirst() ? secondID : id; }

    // The name to display: a student's first name and name, a teacher's name or a grade-book class's abbreviation.
    // Empty for other types.
    QString GetName() const;
    // Each is null unless the identity has that type and the store knows its id.
    CTeacher* GetTeacher() const;
    CStudent* GetStudent() const;
    CCourse* GetCourse() const;

    // Identities are equal when type and id are; the second id is ignored.
    friend bool operator==(const CUserNoQObject& a, const CUserNoQObject& b)
    {
        return a.type == b.type && a.id == b.id;
    }
    friend bool operator!=(const CUserNoQObject& a, const CUserNoQObject& b) { return !(a == b); }

    int type = NoID;
    int id = NoID;
    int secondID = NoID;

private:
    bool HasTeacherFirst() const { return type == UserType::Course || type == UserType::Teacher; }
};

} // namespace Zadeve
