#pragma once

#include "sync/MessageButton.h"

#include <QString>

class CWebSynchronizerNotifier;

namespace Zadeve {
class CLogin;
}

// The main window as the hub and the login use it. GUI thread alone: what other threads
// have to say comes through CUserMessages, which also waits for answers there.
class CMainWindowBase
{
public:
    virtual ~CMainWindowBase() = default;

    // Modal. False when the user gave up.
    virtual bool AskLogin(Zadeve::CLogin* login) = 0;
    // Modal. The button that was pressed; buttons of CMessageBox.
    virtual int ExecMessage(const QString& title, const QString& text, int buttons) = 0;
    // Modal, with Yes and No. True for Yes; No is the default.
    virtual bool AskToConfirm(const QString& title, const QString& text) = 0;

    virtual void ShowMessage(const QString& title, const QString& text) = 0;
    // Stays until it is closed or another one takes its place. The notifier may be null.
    virtual void ShowWorkingMessage(const QString& text, bool cancelEnabled, CWebSynchronizerNotifier* notifier) = 0;
    virtual void CloseWorkingMessage() = 0;

    // To the front.
    virtual void Activate() = 0;
    // The hub's rights, the login or the settings changed.
    virtual void UpdateMenus() = 0;
    virtual void SetDownloadExternalTestsBusy() = 0;
    virtual void SetDownloadExternalTestsIdle() = 0;

    // What is typed and not yet taken over goes into its object: the data are saved next,
    // and may end after that.
    virtual void EndEditing() = 0;
};
