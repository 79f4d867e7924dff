#include "widgets/handles/CWaitCursorScope.h"

#include "base/core/IsGuiThread.h"

#include <QCursor>
#include <QGuiApplication>

#include <atomic>

namespace {

std::atomic<int> pushedCount{0};

void PushCursor()
{
    ++pushedCount;
    QGuiApplication::setOverrideCursor(Qt::WaitCursor);
}

void PopCursor()
{
    --pushedCount;
    QGuiApplication::restoreOverrideCursor();
}

} // namespace

CWaitCursorScope::~CWaitCursorScope()
{
    ResumeAll();
    while (m_pushed > 0)
        Pop();
}

void CWaitCursorScope::Push()
{
    if (!IsGuiThread())
        return;
    ++m_pushed;
    PushCursor();
}

void CWaitCursorScope::Pop()
{
    if (m_pushed == 0)
        return;
    --m_pushed;
    if (m_suspended > 0)
        --m_suspended;
    else
        PopCursor();
}

void CWaitCursorScope::SuspendAll()
{
    for (; IsGuiThread() && pushedCount > 0; ++m_suspended)
        PopCursor();
}

void CWaitCursorScope::ResumeAll()
{
    for (; m_suspended > 0; --m_suspended)
        PushCursor();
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
