#pragma once

#include "model/people/CLogin.h"
#include "sync/CSyncHost.h"

// The login as the hub drives it. Its requests run on the worker, through
// CAppData::RunOnWorker. GUI thread. Modified tells of every change, also of school, user
// name, password and code.
class CLoginBase : public Zadeve::CLogin
{
    Q_OBJECT
public:
    using Zadeve::CLogin::CLogin;

    // Signs in with what was stored. False when nothing was: then nothing happened.
    virtual bool ReadStoredLogin() = 0;
    // Asks until the web service accepts. False when the user gave up, or the program
    // closes. Without force a stored login will do.
    virtual bool Login(bool force) = 0;

    // What requests need, as a copy.
    virtual CLoginData GetLoginData() const = 0;
};
