#pragma once

#include "sync/SyncResult.h"
#include "sync/request/CHttpBase.h"

// Asks the web service who the user is.
class CWebLogin : public CHttpBase
{
public:
    // The error code when no answer came. It says nothing about whether the login is valid.
    static constexpr char ConnectionFailed[] = "ConnectionFailed";
    // The message that goes with that code.
    static QString GetConnectionErrorMsg();

    CWebLogin() : CHttpBase("sign-in", "sign-in", CHttp::EncodingNone) { SetPatience(CRequestPatience::ForPeople()); }

    // Fills in the user, or the error with its message. NotDone means a refusal or no connection, and Failed a reply
    // that can't be understood.
    SyncResult Login(CLoginData& login);

    // Does the same as Login with a reply that is already stored in a file.
    static SyncResult ReadReply(const QString& path, CLoginData& login);
};
