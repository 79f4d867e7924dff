#include "store/database/CExecuter.h"

#include "Gallery/Database/CSqLiteError.h"

void CExecuter::SetRunner(Runner runner)
{
    const std::lock_guard<std::mutex> lock(m_mutex);
    m_runner = std::move(runner);
}

void CExecuter::Execute(CSqlStatement statement)
{
    std::unique_lock<std::mutex> lock(m_mutex);
    m_changed.wait(lock, [this] { return m_queue.size() < Capacity; });
    m_queue.push_back(std::move(statement));
    if (m_queue.size() == 1)
        m_changed.notify_all();
}

void CExecuter::Dummy()
{
    std::unique_lock<std::mutex> lock(m_mutex);
    WaitUntilIdle(lock);
}

bool CExecuter::HasError()
{
    std::unique_lock<std::mutex> lock(m_mutex);
    WaitUntilIdle(lock);
    return m_hasError;
}

bool CExecuter::HasFailure()
{
    std::unique_lock<std::mutex> lock(m_mutex);
    WaitUntilIdle(lock);
    return m_hasFailure;
}

void CExecuter::ResetError()
{
    std::unique_lock<std::mutex> lock(m_mutex);
    WaitUntilIdle(lock);
    m_hasError = m_hasFailure = false;
}

void CExecuter::Run()
{
    std::vector<CSqlStatement> batch;
    std::unique_lock<std::mutex> lock(m_mutex);
    while (true) {
        m_changed.wait(lock, [this] { return !m_queue.empty() || m_isStopping; });
        if (m_queue.empty())
            return;
        batch.swap(m_queue);
        m_isRunning = true;
        m_changed.notify_all();

        lock.unlock();
        bool hasError = false;
        bool hasFailure = false;
        for (const CSqlStatement& statement : batch) {
            const int result = m_runner(statement);
            hasError = hasError || !ZnSqLite::IsSuccess(result);
            hasFailure = hasFailure || !(ZnSqLite::IsSuccess(result) || result == ZnSqLite::Constraint);
        }
        batch.clear();
        lock.lock();

        m_hasError = m_hasError || hasError;
        m_hasFailure = m_hasFailure || hasFailure;
        m_isRunning = false;
        m_changed.notify_all();
    }
}

void CExecuter::Stop()
{
    const std::lock_guard<std::mutex> lock(m_mutex);
    m_isStopping = true;
    m_changed.notify_all();
}

void CExecuter::WaitUntilIdle(std::unique_lock<std::mutex>& lock)
{
    m_changed.wait(lock, [this] { return m_queue.empty() && !m_isRunning; });
}
