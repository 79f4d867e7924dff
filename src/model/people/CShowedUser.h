#pragma once

#include "model/people/CUser.h"

namespace Zadeve {

class CLogin;

// The user whose agenda is shown. That is the signed-in user until a Show function switches to somebody else. These
// functions return false, and change nothing, when the signed-in user may not see that agenda. Used on the GUI thread.
class CShowedUser : public CUser
{
    Q_OBJECT
    Q_PROPERTY(bool isShowOwn READ IsShowOwn NOTIFY TypeChanged)
public:
    // The login isn't owned and outlives this object.
    explicit CShowedUser(CLogin* login, QObject* parent = nullptr);

    CLogin* GetLogin() const { return m_login; }
    const CUserNoQObject& GetLoginUser() const;

    Q_INVOKABLE bool IsShowedUser(Zadeve::CUser* user) const;
    bool IsShowOwn() const;

    bool ShowStudent(int studentID);
    bool ShowCourse(int courseID);
    bool ShowTeacher(int teacherID, int teacherSecondID);

private:
    void FollowLogin();
    bool MayTeach() const;

    CLogin* const m_login;
};

} // namespace Zadeve
