#pragma once

#include "store/database/CExecuter.h"

#include <thread>

// Runs the executor on a thread of its own from the first to the last moment of its life.
class CController
{
public:
    CController();
    // Waits until everything that is queued has run.
    ~CController();

    CExecuter& GetExecuter() { return m_executer; }

private:
    CExecuter m_executer;
    std::thread m_thread;
};
