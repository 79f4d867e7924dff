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
    // Instead of a text: the table that a received row goes to.
    const CTable* receivingTable = nullptr;
};

// The statements that a synchronisation writes, in their order. Any thread may call it;
// Run belongs to the controller's thread.
class CExecuter
{
public:
    // As many wait at most, and as many again are being run.
    static constexpr std::size_t Capacity = 4096;

    // What a statement runs with; a result of the SQLite wrapper. Set before anything is
    // queued.
    using Runner = std::function<int(const CSqlStatement& statement)>;
    void SetRunner(Runner runner);

    // Waits while the queue is full.
    void Execute(CSqlStatement statement);
    // Return when everything that was queued before has run.
    void Dummy();
    bool HasError();
    // The same, but for rows that their own table refused.
    bool HasFailure();
    void ResetError();

    // Until Stop, and until the queue is empty then.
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
