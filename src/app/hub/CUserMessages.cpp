#include "app/hub/CUserMessages.h"

#include "app/hub/CHubState.h"
#include "base/core/IsGuiThread.h"
#include "widgets/desktop/CursorInText.h"

#include <QCoreApplication>
#include <QGuiApplication>
#include <QSemaphore>
#include <QThread>

#include <algorithm>

namespace {

// Whoever writes stops to think for longer than somebody who clicks.
constexpr int pause = 2000;
constexpr int pauseInText = 10000;

} // namespace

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

CUserMessages::CUserMessages(const CHubState& state) : m_state(state)
{
    m_pauseTimer.setSingleShot(true);
    m_pauseTimer.callOnTimeout(this, &CUserMessages::ShowAnnouncements);
    QCoreApplication::instance()->installEventFilter(this);
}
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
    Q_ASSERT(IsGuiThread());
    CMainWindowBase* const window = m_window;
    return window ? window->ExecMessage(title, text, buttons) : MessageButton::Cancel;
}

void CUserMessages::CancelQuestions()
{
    Q_ASSERT(IsGuiThread());
    for (const auto& question : m_questions)
        question->Answer(MessageButton::Cancel);
    CancelAnnouncements();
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

// ---- announcements

void CUserMessages::Announce(const QString& title, const QString& text, int buttons, std::function<void(int)> answered)
{
    QMetaObject::invokeMethod(this, [this, announcement = CAnnouncement{title, text, buttons, std::move(answered)}] {
        m_announcements.push_back(announcement);
        ShowAnnouncements();
    });
}

void CUserMessages::Withdraw(const QString& title)
{
    Q_ASSERT(IsGuiThread());
    const auto isWithdrawn = [&](const CAnnouncement& announcement) { return announcement.title == title; };
    m_announcements.erase(std::remove_if(m_announcements.begin(), m_announcements.end(), isWithdrawn),
        m_announcements.end());
}

void CUserMessages::CancelAnnouncements()
{
    for (const CAnnouncement& announcement : std::exchange(m_announcements, {})) {
        if (announcement.answered)
            announcement.answered(MessageButton::Cancel);
    }
}

void CUserMessages::ShowAnnouncements()
{
    if (m_announcements.empty())
        return;
    if (const int remaining = GetRemainingPause(); remaining > 0) {
        m_pauseTimer.start(remaining);
        return;
    }
    if (CMainWindowBase* const window = m_window) {
        for (const CAnnouncement& announcement : std::exchange(m_announcements, {}))
            window->Announce(announcement.title, announcement.text, announcement.buttons, announcement.answered);
    } else {
        CancelAnnouncements();
    }
}

int CUserMessages::GetRemainingPause() const
{
    if (QGuiApplication::mouseButtons() != Qt::NoButton)
        return pause;
    if (!m_lastInput.isValid())
        return 0;
    const qint64 remaining = (IsCursorInText() ? pauseInText : pause) - m_lastInput.elapsed();
    return static_cast<int>(std::max<qint64>(0, remaining));
}

bool CUserMessages::eventFilter(QObject* watched, QEvent* event)
{
    switch (event->type()) {
    case QEvent::KeyPress:
    case QEvent::KeyRelease:
    case QEvent::InputMethod:
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonRelease:
    case QEvent::Wheel:
    case QEvent::TouchBegin:
    case QEvent::TouchUpdate:
    case QEvent::TouchEnd: m_lastInput.start(); break;
    default: break;
    }
    return QObject::eventFilter(watched, event);
}
