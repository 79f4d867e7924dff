#pragma once

#include "model/people/CUser.h"

namespace Zadeve {

// Holds the user who is signed in. The program derives from it to remember the sign-in. Used on the GUI thread; other
// threads take a copy of the user's identity.
class CLogin : public QObject
{
    Q_OBJECT
public:
    explicit CLogin(QObject* parent = nullptr) : QObject(parent) {}

    CUser* GetUser() { return &m_user; }
    const CUser* GetUser() const { return &m_user; }
    int GetSchoolID() const { return m_schoolID; }
    void SetUser(const CUserNoQObject& user, int schoolID);

    virtual void Logout();

Q_SIGNALS:
    void Modified();

private:
    CUser m_user{this};
    int m_schoolID = NoID;
};

} // namespace Zadeve
