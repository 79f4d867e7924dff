#pragma once

#include <QString>
#include <QUrl>

#include <functional>

// Lets libraries without a user interface show a message box or open a document. The program installs the hooks when it
// starts. All functions must be called on the GUI thread.
namespace UserHooks {

// The low four bits of a message's flags select its buttons.
enum Buttons {
    ButtonOk = 0,
    ButtonOkCancel = 1,
    ButtonAbortRetryIgnore = 2,
    ButtonYesNoCancel = 3,
    ButtonYesNo = 4,
    ButtonRetryCancel = 5
};
// The next four bits (flags & 0xF0) select its icon.
enum Icon { IconStop = 0x10, IconQuestion = 0x20, IconExclamation = 0x30, IconInformation = 0x40 };
enum Answer { Ok = 1, Cancel = 2, Abort = 3, Retry = 4, Ignore = 5, Yes = 6, No = 7, Close = 8, Help = 9 };

using Asker = std::function<int(const QString& title, const QString& text, int flags)>;
using Opener = std::function<bool(const QUrl& document)>;

// Both return the former hook.
Asker SetAsker(Asker asker);
Opener SetOpener(Opener opener);

// Shows a modal message box and returns the Answer. Without a hook it writes the text to standard error and returns
// Cancel.
int Ask(const QString& title, const QString& text, int flags);
// Hands the document to the desktop. Without a hook it writes the address to standard error and returns false.
[[nodiscard]] bool Open(const QUrl& document);

} // namespace UserHooks
