#pragma once

#include <QString>
#include <QUrl>

#include <functional>

// What the base library asks of the desktop. The program fills the hooks at start,
// on the GUI thread; without them nobody answers.
namespace UserHooks {

// Buttons of a message: low four bits of the flags.
enum Buttons { ButtonOk = 0, ButtonOkCancel = 1, ButtonAbortRetryIgnore = 2, ButtonYesNoCancel = 3, ButtonYesNo = 4, ButtonRetryCancel = 5 };
// Icon of a message: flags & 0xF0.
enum Icon { IconStop = 0x10, IconQuestion = 0x20, IconExclamation = 0x30, IconInformation = 0x40 };
enum Answer { Ok = 1, Cancel = 2, Abort = 3, Retry = 4, Ignore = 5, Yes = 6, No = 7, Close = 8, Help = 9 };

using Asker = std::function<int(const QString& title, const QString& text, int flags)>;
using Opener = std::function<bool(const QUrl& document)>;

// Both return the former hook.
Asker SetAsker(Asker asker);
Opener SetOpener(Opener opener);

// Modal, on the GUI thread. Without a hook: Cancel, and the text on standard error.
int Ask(const QString& title, const QString& text, int flags);
// Without a hook: false, and the address on standard error.
bool Open(const QUrl& document);

} // namespace UserHooks
