#pragma once

#include "base/strings/QCString.h"

#include <QDeadlineTimer>
#include <QPointer>

class CQStatusBarLine;
class QMainWindow;
class QStatusBar;

// Brings messages into the status bar of a main window, which owns the bar. A message can
// hold its place: what comes meanwhile is dropped.
class CStatusBarHolder
{
public:
    void CreatePlain(QMainWindow* window);
    // With errors in red.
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

// One line: " / " between the lines, or the first one alone.
QCString FormatStatusText(const QString& text, bool firstLineOnly);
