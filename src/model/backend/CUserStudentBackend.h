#pragma once

#include <QList>

namespace Zadeve {

class CStudent;
struct CUserNoQObject;

// Reads which students a user follows who is neither teacher nor student.
class CUserStudentBackend
{
public:
    virtual ~CUserStudentBackend() = default;

    // Appends the store's objects of the students whom the user follows and who are
    // still at the school.
    virtual void LoadStudentsOfUser(QList<CStudent*>& students, const CUserNoQObject& user) = 0;
};

} // namespace Zadeve
