#pragma once

#include "sync/SyncResult.h"
#include "sync/request/CHttpBase.h"

// Asks the web service who the user is.
class CWebLogin : public CHttpBase
{
public:
    // The code when no answer came: it says nothing about the login.
    static constexpr char ConnectionFailed[] = "ConnectionFailed";
    // The message that goes with that code.
    static QString GetConnectionErrorMsg();

    CWebLogin() : CHttpBase("sign-in", "sign-in", CHttp::EncodingNone) { SetPatience(CRequestPatience::ForPeople()); }

    // Fills in the user, or the error with its message. NotDone: refused, or no connection.
    SyncResult Login(CLoginData& login);

    // The same with the service's answer.
    static SyncResult ReadReply(const QString& path, CLoginData& login);
};
