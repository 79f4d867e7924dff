#pragma once

#include <QtGlobal>

// Shows the wait cursor for its lifetime. Scopes nest. On any thread but that of the
// application it does nothing.
class CWaitCursorScope
{
public:
    CWaitCursorScope() { Push(); }
    ~CWaitCursorScope();
    Q_DISABLE_COPY(CWaitCursorScope)

    void Push();
    void Pop();
    // Takes away the wait cursors of all scopes, until ResumeAll or the end of this one.
    void SuspendAll();
    void ResumeAll();
    // Of the whole program.
    static int GetPushedCount();

private:
    int m_pushed = 0;
    int m_suspended = 0;
};

// Shows the arrow in place of a wait cursor, while the user is asked something.
class CWaitCursorPause
{
public:
    CWaitCursorPause();
    ~CWaitCursorPause();
    Q_DISABLE_COPY(CWaitCursorPause)

private:
    bool m_isPaused;
};
