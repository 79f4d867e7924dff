#pragma once

#include "store/database/CExecuter.h"

#include <thread>

// Runs a CExecuter on a thread of its own, from construction to destruction.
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
