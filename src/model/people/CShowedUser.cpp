#include "model/people/CShowedUser.h"

#include "model/people/CLogin.h"

namespace Zadeve {

CShowedUser::CShowedUser(CLogin* login, QObject* parent) : CUser(parent), m_login(login)
{
    SetIdentity(GetLoginUser());
    connect(login, &CLogin::Modified, this, &CShowedUser::FollowLogin);
}

const CUserNoQObject& CShowedUser::GetLoginUser() const
{
    return m_login->GetUser()->GetIdentity();
}

void CShowedUser::FollowLogin()
{
    SetIdentity(GetLoginUser());
}

bool CShowedUser::IsShowedUser(CUser* user) const
{
    return user && user->GetIdentity() == GetIdentity();
}

bool CShowedUser::IsShowOwn() const
{
    return GetLoginUser() == GetIdentity();
}

bool CShowedUser::MayTeach() const
{
    return GetLoginUser().IsTeacher();
}

bool CShowedUser::ShowStudent(int studentID)
{
    const CUserNoQObject& login = GetLoginUser();
    if (login.IsStudent())
        return login.id == studentID;
    if (!login.IsTeacher() && !login.IsUser())
        return false;
    SetIdentity({UserType::Student, studentID, NoID});
    return true;
}

bool CShowedUser::ShowCourse(int courseID)
{
    if (!MayTeach())
        return false;
    SetIdentity({UserType::Course, courseID, NoID});
    return true;
}

bool CShowedUser::ShowTeacher(int teacherID, int teacherSecondID)
{
    if (!MayTeach())
        return false;
    SetIdentity({UserType::Teacher, teacherID, teacherSecondID});
    return true;
}

} // namespace Zadeve
