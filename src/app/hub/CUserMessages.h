#pragma once

#include "app/hub/CMainWindowBase.h"

#include <QObject>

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

    // GUI thread: threads that wait for an answer go on with Cancel. The question may stay
    // on the screen; nobody listens to it any more.
    void CancelQuestions();

private:
    struct CQuestion;

    int AskOnMainThread(const QString& title, const QString& text, int buttons);
    void Show(std::function<void(CMainWindowBase&)> show);

    const CHubState& m_state;
    std::atomic<CMainWindowBase*> m_window{nullptr};
    // The questions whose answers another thread is waiting for.
    std::vector<std::shared_ptr<CQuestion>> m_questions;
};
