#pragma once

#include "model/base/CUserNoQObject.h"
#include "sync/CWorkerTask.h"
#include "sync/tables/CFailedTables.h"

#include <QDateTime>
#include <QObject>
#include <QString>

#include <functional>
#include <memory>

class CWebSynchronizerNotifier;

// A login: the credentials that a request needs, and what the sign-in answered. It is a plain value, so each thread
// holds its own copy.
struct CLoginData
{
    static constexpr int NoID = Zadeve::NoID;

    QString schoolname;
    QString username;
    QString password;
    // The code that a browser sign-in gives in place of a password.
    QString loginCode;

    int userType = NoID;
    int userID = NoID;
    int kwotelTeacherID = NoID;
    int schoolID = NoID;

    // The error of the last sign-in: the service's code, and the message for the user.
    QString errorCode;
    QString errorMsg;

    bool IsLoggedIn() const { return !GetUser().IsNull(); }
    Zadeve::CUserNoQObject GetUser() const { return {userType, userID, kwotelTeacherID}; }
    // True for the same person at the same school, whatever the last sign-in answered.
    bool IsSameLogin(const CLoginData& other) const
    {
        return schoolID == other.schoolID && userType == other.userType && userID == other.userID
               && schoolname == other.schoolname && username == other.username;
    }
};

// The user whose agenda is shown.
struct CShownUserData
{
    int userType = CLoginData::NoID;
    int userID = CLoginData::NoID;
    // For a teacher this is the id in the grade book, for a course view the id of the course.
    int secondaryID = CLoginData::NoID;
    QString displayName;

    Zadeve::CUserNoQObject GetUser() const { return {userType, userID, secondaryID}; }
};

// A login together with the shown user. A synchronisation, an upload or a photo request takes one copy at its start and
// keeps to it, so that a change of login never mixes two schools.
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

    // The folders for the login's school: the user's own, and the one that the school's files currently go to.
    virtual QString GetUserDataPath(const CLoginData& login) const = 0;
    virtual QString GetCommonDataPath(const CLoginData& login) const = 0;

    // When either is true, a synchronisation stops its transfer and asks for no further table. A stop is requested when
    // the hub needs the database for itself, when a person waits for other work of worker B, and when the user cancels
    // the download that is being waited for.
    virtual bool IsClosing() const = 0;
    virtual bool IsStopRequested() const = 0;
    bool MustStop() const { return IsClosing() || IsStopRequested(); }
    // True when a person, or a whole class, waits for what worker B is transferring, so that it must give up sooner.
    virtual bool IsAwaited() const = 0;

    // Runs the task on worker B, or on the GUI thread; both return at once.
    virtual void RunTask(std::unique_ptr<CWorkerTask> task) = 0;
    virtual void PostToMainThread(std::unique_ptr<CWorkerTask> task) = 0;

    // Shows a message as soon as the user has paused, and returns at once. `answered` gets a MessageButton on the GUI
    // thread: Cancel when the message is never shown. It may be empty.
    virtual void Announce(const QString& title, const QString& text, int buttons,
        std::function<void(int)> answered) = 0;
    // Announces that a download failed.
    virtual void ReportFailedDownload() = 0;
    virtual void ShowWorkingMessage(const QString& text, bool cancelEnabled, CWebSynchronizerNotifier* notifier) = 0;
    virtual void CloseWorkingMessage() = 0;

    // The service refused this login: the GUI thread saves, signs out and asks anew,
    // unless another login, or none, is in place by then.
    virtual void EndRefusedLogin(const CLoginData& refused) = 0;

    // Has the GUI thread save the user's changes, and waits for that. Nothing is uploaded. The
    // user is told when it fails.
    [[nodiscard]] virtual bool SaveChanges() = 0;
    // Saves, uploads and ends the workers; only the first call does anything. On the GUI thread that is done when the
    // call returns. From another thread it is only queued.
    virtual void PrepareForClose(bool showMessages) = 0;
    virtual void Quit() = 0;

    // Downloads every table again, as the download timer does. Worker B only.
    virtual void DownloadTables() = 0;
    // Shows the tool-bar action of the external assignments as busy or as free.
    virtual void SetExternalTestsBusy(bool busy) = 0;

    // A context for queued calls and timers. It lives on the GUI thread, and what is pending ends with the host.
    QObject* GetContext() { return &m_context; }
    // It lies here because a synchroniser lives for one run only.
    CFailedTables& GetFailedTables() { return m_failedTables; }

private:
    QObject m_context;
    CFailedTables m_failedTables;
};
