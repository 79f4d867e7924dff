#pragma once

#include "model/people/CLogin.h"
#include "sync/CSyncHost.h"

// The interface through which the hub drives the login, on the GUI thread. Requests run on worker B, through
// CAppData::RunOnWorker. Modified is emitted at every change, also of school, user name, password and login code.
class CLoginBase : public Zadeve::CLogin
{
    Q_OBJECT
public:
    using Zadeve::CLogin::CLogin;

    // Signs in with the stored login. False when there is none, or when the web service refuses it.
    virtual bool ReadStoredLogin() = 0;
    // Asks until the web service accepts. False when the user gave up, or the program
    // closes. Without force a stored login will do.
    virtual bool Login(bool force) = 0;
    // Asks the web service whether it takes this login now. False as well when it doesn't answer.
    virtual bool IsAccepted() = 0;

    // Returns a copy of what requests need to know of the login.
    virtual CLoginData GetLoginData() const = 0;
};
