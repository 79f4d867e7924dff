#pragma once

#include "sync/CSyncHost.h"

class CAppData;
class CHubState;
class CUserMessages;

// Passes the requests of the synchronisation, the updater and the photos on to the hub, from any thread.
class CSyncBridge : public CSyncHost
{
public:
    // The hub is still under construction, so this only keeps the references.
    CSyncBridge(CAppData& hub, const CHubState& state, CUserMessages& messages);

    CSyncIdentity GetIdentity() const override;
    QString GetUserDataPath(const CLoginData& login) const override;
    QString GetCommonDataPath(const CLoginData& login) const override;
    bool IsClosing() const override;
    bool IsStopRequested() const override;
    bool IsAwaited() const override;
    void RunTask(std::unique_ptr<CWorkerTask> task) override;
    void PostToMainThread(std::unique_ptr<CWorkerTask> task) override;
    void Announce(const QString& title, const QString& text, int buttons, std::function<void(int)> answered) override;
    void ReportFailedDownload() override;
    void ShowWorkingMessage(const QString& text, bool cancelEnabled, CWebSynchronizerNotifier* notifier) override;
    void CloseWorkingMessage() override;
    void EndRefusedLogin(const CLoginData& refused) override;
    [[nodiscard]] bool SaveChanges() override;
    void PrepareForClose(bool showMessages) override;
    void Quit() override;
    void DownloadTables() override;
    void SetExternalTestsBusy(bool busy) override;

private:
    CAppData& m_hub;
    const CHubState& m_state;
    CUserMessages& m_messages;
};
