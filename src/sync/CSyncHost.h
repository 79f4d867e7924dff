#pragma once

#include "model/base/CUserNoQObject.h"
#include "sync/CWorkerTask.h"

#include <QDateTime>
#include <QObject>
#include <QString>

#include <memory>

class CWebSynchronizerNotifier;

// Who is signed in: what a request needs, and what the sign-in answers. A plain copy
// that belongs to whoever holds it.
struct CLoginData
{
    static constexpr int NoID = Zadeve::NoID;

    QString schoolname;
    QString username;
    QString password;
    // Of a browser sign-in; then there is no password.
    QString loginCode;

    int userType = NoID;
    int userID = NoID;
    int kwotelTeacherID = NoID;
    int schoolID = NoID;

    // Of the last sign-in: the service's code, and what the user reads.
    QString errorCode;
    QString errorMsg;

    bool IsLoggedIn() const { return !GetUser().IsNull(); }
    Zadeve::CUserNoQObject GetUser() const { return {userType, userID, kwotelTeacherID}; }
    // The same person at the same school, whatever the last sign-in answered.
    bool IsSameLogin(const CLoginData& other) const
    {
        return schoolID == other.schoolID && userType == other.userType && userID == other.userID
            && schoolname == other.schoolname && username == other.username;
    }
};

// Whose agenda is shown.
struct CShownUserData
{
    int userType = CLoginData::NoID;
    int userID = CLoginData::NoID;
    // Grade-book teacher id of a teacher, course of a course view.
    int secondaryID = CLoginData::NoID;
    QString displayName;

    Zadeve::CUserNoQObject GetUser() const { return {userType, userID, secondaryID}; }
};

// A login and the user it looks at, taken together: a run, an upload and a photo
// request take one at their start and read nothing else, so that a change of login
// never mixes two schools.
struct CSyncIdentity
{
    CLoginData login;
    CShownUserData shownUser;
};

// What synchronising, updating and photos need of the program. The program implements
// it; tests use a fake. Every operation may be called from any thread.
class CSyncHost
{
public:
    virtual ~CSyncHost() = default;

    virtual CSyncIdentity GetIdentity() const = 0;

    // Of one school: the teacher's own folder, and the one that the school's files go to now.
    virtual QString GetUserDataPath(const CLoginData& login) const = 0;
    virtual QString GetCommonDataPath(const CLoginData& login) const = 0;

    // With either, runs end before their next table and stop the transfer that is under way.
    // A stop is requested when a step needs the store for itself, when a person waits for
    // other work of worker B, and when he cancels the download that he waits for.
    virtual bool IsClosing() const = 0;
    virtual bool IsStopRequested() const = 0;
    bool MustStop() const { return IsClosing() || IsStopRequested(); }
    // A person waits for what worker B is transferring, so it must give up soon.
    virtual bool IsAwaited() const = 0;

    // Runs the task on worker B, or on the GUI thread; both return at once.
    virtual void RunTask(std::unique_ptr<CWorkerTask> task) = 0;
    virtual void PostToMainThread(std::unique_ptr<CWorkerTask> task) = 0;

    // Blocks until the user answered; a button of CMessageBox. While closing, every thread
    // but the GUI's gets Cancel at once.
    virtual int ExecMessage(const QString& title, const QString& text, int buttons) = 0;
    virtual void ShowMessage(const QString& title, const QString& text) = 0;
    virtual void ShowWorkingMessage(const QString& text, bool cancelEnabled, CWebSynchronizerNotifier* notifier) = 0;
    virtual void CloseWorkingMessage() = 0;

    // The service refused this login: the GUI thread saves, signs out and asks anew,
    // unless another login, or none, is in place by then.
    virtual void EndRefusedLogin(const CLoginData& refused) = 0;

    // Has the GUI thread save the user's changes, and waits for that. Nothing is uploaded. The
    // user is told when it fails.
    [[nodiscard]] virtual bool SaveChanges() = 0;
    // Once: on the GUI thread everything is saved when it returns; another thread only asks
    // for it.
    virtual void PrepareForClose(bool showMessages) = 0;
    virtual void Quit() = 0;

    // On worker B: reads every table again, as the download timer does.
    virtual void DownloadTables() = 0;
    // The tool-bar action of the external assignments.
    virtual void SetExternalTestsBusy(bool busy) = 0;

    // Lives on the GUI thread and ends with the host: for calls that come later, or never.
    QObject* GetContext() { return &m_context; }

private:
    QObject m_context;
};
