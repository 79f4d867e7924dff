#pragma once

#include "sync/MessageButton.h"

#include <QString>

#include <functional>

class CWebSynchronizerNotifier;

namespace Zadeve {
class CLogin;
}

// The main window as the hub and the login use it, on the GUI thread only. Other threads go through CUserMessages.
class CMainWindowBase
{
public:
    virtual ~CMainWindowBase() = default;

    // Shows the sign-in dialog and waits. False when the user gave up.
    virtual bool AskLogin(Zadeve::CLogin* login) = 0;
    // Shows a message and waits. The buttons and the answer are values of MessageButton.
    virtual int ExecMessage(const QString& title, const QString& text, int buttons) = 0;
    // Asks a question with Yes and No, and waits. True for Yes; No is the default.
    virtual bool AskToConfirm(const QString& title, const QString& text) = 0;

    virtual void ShowMessage(const QString& title, const QString& text) = 0;
    // Shows a message that the user didn't ask for, and doesn't wait. No key that he is about to press answers it.
    // `answered` gets the button, or Cancel, and may be empty.
    virtual void Announce(const QString& title, const QString& text, int buttons,
        std::function<void(int)> answered) = 0;
    // A working message stays until it is closed or replaced. The notifier gives its progress, and may be null.
    virtual void ShowWorkingMessage(const QString& text, bool cancelEnabled, CWebSynchronizerNotifier* notifier) = 0;
    virtual void CloseWorkingMessage() = 0;

    // Brings the window to the front.
    virtual void Activate() = 0;
    // Called when the user's rights, the login or the settings have changed.
    virtual void UpdateMenus() = 0;
    virtual void SetDownloadExternalTestsBusy() = 0;
    virtual void SetDownloadExternalTestsIdle() = 0;

    // Lays out and draws what the screens show now, before any other event is handled.
    virtual void DrawNow() = 0;

    // False while a dialog, a menu or a print command is open.
    virtual bool IsIdle() = 0;
    // Makes the field that is being edited hand its text to its object, because the data are about to be saved.
    virtual void EndEditing() = 0;
};
