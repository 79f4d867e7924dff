#pragma once

#include "sync/CSyncHost.h"

#include <QDir>
#include <QStringList>
#include <QTemporaryDir>

#include <atomic>
#include <vector>

// A host without screens. It records what it is asked for, and keeps tasks until the test runs them.
class FakeSyncHost : public CSyncHost
{
public:
    CSyncIdentity GetIdentity() const override { return identity; }
    QString GetUserDataPath(const CLoginData& login) const override
    {
        return folder.filePath("user/%1").arg(login.schoolID);
    }
    QString GetCommonDataPath(const CLoginData& login) const override
    {
        const QString path = folder.filePath(QStringLiteral("common/%1").arg(login.schoolID));
        return QDir().mkpath(path) ? path : QString();
    }
    bool IsClosing() const override { return isClosing; }
    bool IsStopRequested() const override { return isStopRequested; }
    bool IsAwaited() const override { return isAwaited; }

    void RunTask(std::unique_ptr<CWorkerTask> task) override { tasks.push_back(std::move(task)); }
    void PostToMainThread(std::unique_ptr<CWorkerTask> task) override { tasks.push_back(std::move(task)); }

    void Announce(const QString& title, const QString& text, int, std::function<void(int)> answered) override
    {
        messages += title + '|' + text;
        if (answered)
            answered(answer);
    }
    void ReportFailedDownload() override { events += "failed"; }
    void ShowWorkingMessage(const QString& text, bool, CWebSynchronizerNotifier*) override
    {
        messages += text;
        workingMessage = text;
    }
    void CloseWorkingMessage() override { workingMessage.clear(); }

    void EndRefusedLogin(const CLoginData& login) override { refused.push_back(login); }
    bool SaveChanges() override
    {
        events += "save";
        return true;
    }
    void PrepareForClose(bool) override { events += "close"; }
    void Quit() override { events += "quit"; }
    void DownloadTables() override { events += "download"; }
    void SetExternalTestsBusy(bool busy) override { events += busy ? "busy" : "idle"; }

    // Signs in at the sample school.
    void SetLogin(const QString& user, const QString& password)
    {
        identity.login = {};
        identity.login.schoolname = "demo";
        identity.login.username = user;
        identity.login.password = password;
    }
    // Shows the agenda of whoever is signed in.
    void ShowOwn()
    {
        identity.shownUser = {identity.login.userType, identity.login.userID, identity.login.kwotelTeacherID, {}};
    }

    CSyncIdentity identity;
    std::atomic<bool> isClosing{false};
    std::atomic<bool> isStopRequested{false};
    bool isAwaited = false;
    int answer = 0;
    std::vector<std::unique_ptr<CWorkerTask>> tasks;
    std::vector<CLoginData> refused;
    QStringList messages;
    QString workingMessage;
    QStringList events;
    QTemporaryDir folder;
};
