#pragma once

#include <QtGlobal>

// Shows the wait cursor for its lifetime. Scopes may be nested. On any thread but the GUI thread it does nothing.
class CWaitCursorScope
{
public:
    CWaitCursorScope() { Push(); }
    ~CWaitCursorScope();
    Q_DISABLE_COPY(CWaitCursorScope)

    void Push();
    void Pop();
    // Removes the wait cursors of all scopes until ResumeAll is called or this scope ends.
    void SuspendAll();
    void ResumeAll();
    // Returns how many wait cursors all scopes together are showing.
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
