#pragma once

#include "model/people/CUser.h"

namespace Zadeve {

class CLogin;

// The user whose agenda is shown: whoever is signed in, until it is switched to
// somebody whom he may see. The switches answer false, and change nothing, when he may
// not. GUI thread.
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
