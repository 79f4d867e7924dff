#include "app/hub/CUserMessages.h"

#include "app/hub/CHubState.h"
#include "base/core/CBasicWorker.h"

#include <QSemaphore>
#include <QThread>

#include <algorithm>

// Whoever answers first, the user or CancelQuestions, lets the waiting thread go on.
struct CUserMessages::CQuestion
{
    void Answer(int button)
    {
        if (std::exchange(isAnswered, true))
            return;
        answer = button;
        answered.release();
    }

    QSemaphore answered;
    int answer = MessageButton::Cancel;
    bool isAnswered = false;
};

CUserMessages::CUserMessages(const CHubState& state) : m_state(state) {}
CUserMessages::~CUserMessages() = default;

int CUserMessages::ExecMessage(const QString& title, const QString& text, int buttons)
{
    if (thread() == QThread::currentThread())
        return AskOnMainThread(title, text, buttons);
    if (m_state.IsClosing())
        return MessageButton::Cancel;
    const auto question = std::make_shared<CQuestion>();
    QMetaObject::invokeMethod(this, [=] {
        // The program may have begun to close while this call was queued.
        if (m_state.IsClosing())
            return question->Answer(MessageButton::Cancel);
        m_questions.push_back(question);
        question->Answer(AskOnMainThread(title, text, buttons));
        m_questions.erase(std::remove(m_questions.begin(), m_questions.end(), question), m_questions.end());
    });
    question->answered.acquire();
    return question->answer;
}

int CUserMessages::AskOnMainThread(const QString& title, const QString& text, int buttons)
{
    Q_ASSERT(CBasicWorker::IsGuiThread());
    CMainWindowBase* const window = m_window;
    return window ? window->ExecMessage(title, text, buttons) : MessageButton::Cancel;
}

void CUserMessages::CancelQuestions()
{
    Q_ASSERT(CBasicWorker::IsGuiThread());
    for (const auto& question : m_questions)
        question->Answer(MessageButton::Cancel);
}

void CUserMessages::ShowMessage(const QString& title, const QString& text)
{
    Show([=](CMainWindowBase& window) { window.ShowMessage(title, text); });
}

void CUserMessages::ShowWorkingMessage(const QString& text, bool cancelEnabled, CWebSynchronizerNotifier* notifier)
{
    Show([=](CMainWindowBase& window) { window.ShowWorkingMessage(text, cancelEnabled, notifier); });
}

void CUserMessages::CloseWorkingMessage()
{
    Show([](CMainWindowBase& window) { window.CloseWorkingMessage(); });
}

void CUserMessages::Show(std::function<void(CMainWindowBase&)> show)
{
    QMetaObject::invokeMethod(this, [this, show = std::move(show)] {
        if (CMainWindowBase* window = m_window)
            show(*window);
    });
}
