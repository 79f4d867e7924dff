// Signs in at the web service that the deployment settings name, and stores that login in a
// settings file. With it a script can start the planner without the sign-in dialog. The password
// stands on the command line, so this is for the sample school only.

#include "remember-login/RememberLogin.h"
#include "sync/request/CWebLogin.h"

#include <QCoreApplication>

int main(int argc, char** argv)
{
    const QCoreApplication application(argc, argv);
    const QStringList arguments = QCoreApplication::arguments();
    if (arguments.size() != 5) {
        qWarning("Usage: remember-login settings-file school user password");
        return 2;
    }
    CLoginData login;
    login.schoolname = arguments.at(2);
    login.username = arguments.at(3);
    login.password = arguments.at(4);
    if (CWebLogin().Login(login) == SyncResult::Success && RememberLogin(arguments.at(1), login))
        return 0;
    qWarning("The login was refused, or couldn't be stored");
    return 1;
}
