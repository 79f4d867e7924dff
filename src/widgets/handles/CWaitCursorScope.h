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
    // Takes all wait cursors of the program away and brings them back.
    void SuspendAll();
    void ResumeAll();

    // Of the whole program.
    static int GetPushedCount();

private:
    int m_pushed = 0;
};
