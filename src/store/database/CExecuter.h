#pragma once

#include "Gallery/Database/CSqlValues.h"

#include <QString>

#include <condition_variable>
#include <functional>
#include <mutex>
#include <vector>

struct CTable;

// A statement without rows, with its values.
struct CSqlStatement
{
    QString sql;
    ZnSqLite::CSqlValues values;
    // For a row that came from the web service, this names its table and sql stays empty.
    const CTable* receivingTable = nullptr;
};

// The queue of statements that a synchronisation writes, run in their order. Any thread may call it, but Run is called
// only by the CController's thread.
class CExecuter
{
public:
    // The most statements that can wait in the queue. A batch of the same size may be running besides.
    static constexpr std::size_t Capacity = 4096;

    // Runs one statement and returns a ZnSqLite result code. It must be set before anything is queued.
    using Runner = std::function<int(const CSqlStatement& statement)>;
    void SetRunner(Runner runner);

    // Queues the statement, and blocks while the queue is full.
    void Execute(CSqlStatement statement);
    // These first wait until everything that is queued has run; Dummy does nothing else. HasError then tells whether a
    // statement failed since ResetError.
    void Dummy();
    bool HasError();
    // Like HasError, but rows that broke a constraint of their table don't count.
    bool HasFailure();
    void ResetError();

    // Runs the queued statements until Stop was called and the queue is empty.
    void Run();
    void Stop();

private:
    void WaitUntilIdle(std::unique_lock<std::mutex>& lock);

    Runner m_runner;
    std::mutex m_mutex;
    std::condition_variable m_changed;
    std::vector<CSqlStatement> m_queue;
    bool m_isRunning = false;
    bool m_isStopping = false;
    bool m_hasError = false;
    bool m_hasFailure = false;
};
