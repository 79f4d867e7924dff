#pragma once

#include "base/core/UserHooks.h"

#include <QString>

class QMessageBox;
class QWidget;
class QmWidgetBase;

// Message boxes by flag words: buttons and icon of UserHooks, and the default button. The
// result is a UserHooks::Answer. GUI thread.

enum MessageBoxDefault { DefaultFirst = 0, DefaultSecond = 0x100, DefaultThird = 0x200 };

// A wait cursor rests while the box is open. A help id keeps the help button in the title.
int ShowMessageBox(const QString& text, const QString& caption, int flags, int helpId, QWidget* parent);

// The box as it is shown.
void PrepareMessageBox(QMessageBox& box, const QString& text, const QString& caption, int flags, int helpId);
// Of a QMessageBox::StandardButton; Cancel for any other.
int StandardButtonToId(int button);

// Without a parent of their own these take the main widget, else the window that has the focus.
int MessageBoxText(const QString& text, int flags = 0, int helpId = 0);
int MessageBoxCaption(const QString& text, const QString& caption, int flags = 0, int helpId = 0);
int MessageBoxCaptionOwned(const QString& text, const QString& caption, int flags, int helpId, const QmWidgetBase* owner);
int MessageBoxOwned(QWidget* parent, const QString& text, const QString& caption, int flags);
int MessageBoxOwned(QWidget* parent, const QString& text, int flags);
int MessageBoxOwned(const QmWidgetBase* owner, const QString& text, const QString& caption, int flags);
int MessageBoxOwned(const QmWidgetBase* owner, const QString& text, int flags);

QWidget* GetMessageBoxParent();
void SetMessageBoxParent(QWidget* widget);
// The application's name unless one was set.
QString GetDefaultCaption();
void SetDefaultCaption(const QString& caption);
