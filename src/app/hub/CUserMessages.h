#pragma once

#include "app/hub/CMainWindowBase.h"

#include <QElapsedTimer>
#include <QObject>
#include <QTimer>

#include <atomic>
#include <functional>
#include <memory>
#include <vector>

class CHubState;

// Messages and questions to the user from any thread. They are shown on the GUI thread,
// where this object lives; without a window they are dropped.
class CUserMessages : public QObject
{
    Q_OBJECT
public:
    explicit CUserMessages(const CHubState& state);
    ~CUserMessages() override;

    // The window isn't owned, and is set on the GUI thread.
    void SetWindow(CMainWindowBase* window) { m_window = window; }
    CMainWindowBase* GetWindow() const { return m_window; }

    // Shows a message and waits for the answer. A thread other than the GUI thread gets Cancel when CancelQuestions is
    // called, and gets it without a question while the program closes.
    int ExecMessage(const QString& title, const QString& text, int buttons);

    // These three don't wait for the user.
    void ShowMessage(const QString& title, const QString& text);
    void ShowWorkingMessage(const QString& text, bool cancelEnabled = false,
        CWebSynchronizerNotifier* notifier = nullptr);
    void CloseWorkingMessage();

    // For a message that the user didn't ask for: it waits until he has paused, so that nothing that he is typing or
    // clicking answers it. This call returns at once. `answered` gets the button on the GUI thread, and Cancel when the
    // message is never shown.
    void Announce(const QString& title, const QString& text, int buttons = MessageButton::Ok,
        std::function<void(int)> answered = {});
    // GUI thread: drops the announcements with this title that still wait, because they no longer hold.
    void Withdraw(const QString& title);

    // GUI thread: threads that wait for an answer go on with Cancel. The question may stay
    // on the screen; nobody listens to it any more. An announcement that still waits is never shown.
    void CancelQuestions();

    // GUI thread: how long, in milliseconds, the user must still do nothing before he counts as pausing.
    int GetRemainingPause() const;

    // Notes when the user pressed or turned something last.
    bool eventFilter(QObject* watched, QEvent* event) override;

private:
    struct CQuestion;
    struct CAnnouncement
    {
        QString title;
        QString text;
        int buttons;
        std::function<void(int)> answered;
    };

    int AskOnMainThread(const QString& title, const QString& text, int buttons);
    void Show(std::function<void(CMainWindowBase&)> show);
    void ShowAnnouncements();
    void CancelAnnouncements();

    const CHubState& m_state;
    std::atomic<CMainWindowBase*> m_window{nullptr};
    // The questions whose answers another thread is waiting for.
    std::vector<std::shared_ptr<CQuestion>> m_questions;
    // The announcements that wait for the user to pause.
    std::vector<CAnnouncement> m_announcements;
    QTimer m_pauseTimer;
    QElapsedTimer m_lastInput;
};
