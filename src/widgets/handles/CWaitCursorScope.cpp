#include "widgets/handles/CWaitCursorScope.h"

#include <QCursor>
#include <QGuiApplication>
#include <QThread>

#include <atomic>

namespace {

std::atomic<int> pushedCount{0};

bool IsGuiThread()
{
    return qGuiApp && QThread::currentThread() == qGuiApp->thread();
}

} // namespace

CWaitCursorScope::~CWaitCursorScope()
{
    while (m_pushed > 0)
        Pop();
}

void CWaitCursorScope::Push()
{
    if (!IsGuiThread())
        return;
    ++pushedCount;
    ++m_pushed;
    QGuiApplication::setOverrideCursor(Qt::WaitCursor);
}

void CWaitCursorScope::Pop()
{
    if (m_pushed == 0)
        return;
    --pushedCount;
    --m_pushed;
    QGuiApplication::restoreOverrideCursor();
}

int CWaitCursorScope::GetPushedCount()
{
    return pushedCount;
}

CWaitCursorPause::CWaitCursorPause()
{
    const QCursor* cursor = IsGuiThread() ? QGuiApplication::overrideCursor() : nullptr;
    m_isPaused = cursor && (cursor->shape() == Qt::WaitCursor || cursor->shape() == Qt::BusyCursor);
    if (m_isPaused)
        QGuiApplication::setOverrideCursor(Qt::ArrowCursor);
}

CWaitCursorPause::~CWaitCursorPause()
{
    if (m_isPaused)
        QGuiApplication::restoreOverrideCursor();
}
