#pragma once

#include <QEventLoop>

// Lets a dialog of the screens wait for its own end.
class CEventLoop : public QEventLoop
{
    Q_OBJECT
public:
    explicit CEventLoop(QObject* parent = nullptr) : QEventLoop(parent) {}
    ~CEventLoop() override { Exit(); }

public Q_SLOTS:
    void Exec() { Run(AllEvents); }
    void ExecNoUserInput() { Run(ExcludeUserInputEvents); }
    void Process()
    {
        if (!isRunning())
            processEvents();
    }
    void Exit() { exit(0); }

private:
    void Run(ProcessEventsFlags flags)
    {
        if (!isRunning())
            exec(flags);
    }
};
