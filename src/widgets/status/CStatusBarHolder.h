#pragma once

#include "base/strings/QCString.h"

#include <QDeadlineTimer>
#include <QPointer>

class CQStatusBarLine;
class QMainWindow;
class QStatusBar;

// Shows messages in the status bar of a main window, which owns the bar. Hold keeps the current message in place for a
// while; messages that arrive meanwhile are dropped.
class CStatusBarHolder
{
public:
    void CreatePlain(QMainWindow* window);
    // Creates a bar that shows errors in red.
    void CreateLine(QMainWindow* window);

    void Hold(int milliseconds) { m_hold.setRemainingTime(milliseconds); }
    bool IsHeld() const { return !m_hold.hasExpired(); }
    int GetHoldRemaining() const { return static_cast<int>(m_hold.remainingTime()); }

    void ShowMessage(const QString& text, bool firstLineOnly = false) { ShowStatus(text, firstLineOnly, false); }
    void ShowError(const QString& text, bool firstLineOnly = false) { ShowStatus(text, firstLineOnly, true); }
    void ShowStatus(const QString& text, bool firstLineOnly, bool error);
    void SetLineMessage(bool error, const QString& text);

private:
    QPointer<QStatusBar> m_bar;
    QPointer<CQStatusBarLine> m_line;
    QDeadlineTimer m_hold{0};
};

// Makes one line of the text: either its first line, or all its lines joined by " / ".
QCString FormatStatusText(const QString& text, bool firstLineOnly);
