#pragma once

#include "base/core/UserHooks.h"

#include <QString>

class QMessageBox;
class QWidget;
class QmWidgetBase;

// Message boxes whose flags combine the buttons and icon of UserHooks with a MessageBoxDefault. They return a
// UserHooks::Answer and must be shown on the GUI thread.

enum MessageBoxDefault { DefaultFirst = 0, DefaultSecond = 0x100, DefaultThird = 0x200 };

// Any wait cursor is suspended while the box is open. A help id other than 0 keeps the title bar's help button.
int ShowMessageBox(const QString& text, const QString& caption, int flags, int helpId, QWidget* parent);

// Sets the box up as ShowMessageBox does, without showing it.
void PrepareMessageBox(QMessageBox& box, const QString& text, const QString& caption, int flags, int helpId);
// Converts a QMessageBox::StandardButton into a UserHooks::Answer. An unknown button gives Cancel.
int StandardButtonToId(int button);

// These two take as parent the widget given to SetMessageBoxParent, or else the window that has the focus.
int MessageBoxText(const QString& text, int flags = 0, int helpId = 0);
int MessageBoxCaption(const QString& text, const QString& caption, int flags = 0, int helpId = 0);
int MessageBoxCaptionOwned(const QString& text, const QString& caption, int flags, int helpId,
    const QmWidgetBase* owner);
int MessageBoxOwned(QWidget* parent, const QString& text, const QString& caption, int flags);
int MessageBoxOwned(QWidget* parent, const QString& text, int flags);
int MessageBoxOwned(const QmWidgetBase* owner, const QString& text, const QString& caption, int flags);
int MessageBoxOwned(const QmWidgetBase* owner, const QString& text, int flags);

QWidget* GetMessageBoxParent();
void SetMessageBoxParent(QWidget* widget);
// Returns the application's name unless a caption was set.
QString GetDefaultCaption();
void SetDefaultCaption(const QString& caption);
