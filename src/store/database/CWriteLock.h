#pragma once

#include <QtGlobal>

#include <condition_variable>
#include <mutex>
#include <thread>

// The lock that every writer to the agenda database holds. It is recursive and works with std::lock_guard. The executor
// takes it with LockLast and so gives way to all other writers: a teacher's save doesn't wait for thousands of imported
// rows.
class CWriteLock
{
public:
    void lock()
    {
        std::unique_lock<std::mutex> guard(m_mutex);
        if (m_owner != std::this_thread::get_id()) {
            ++m_waiting;
            m_freed.wait(guard, [this] { return m_depth == 0; });
            --m_waiting;
        }
        Take();
    }

    // Takes the lock once no other thread waits for it. The calling thread must not hold it already.
    void LockLast()
    {
        std::unique_lock<std::mutex> guard(m_mutex);
        Q_ASSERT(m_owner != std::this_thread::get_id());
        m_freed.wait(guard, [this] { return m_depth == 0 && m_waiting == 0; });
        Take();
    }

    void unlock()
    {
        const std::lock_guard<std::mutex> guard(m_mutex);
        Q_ASSERT(m_owner == std::this_thread::get_id());
        if (--m_depth > 0)
            return;
        m_owner = {};
        m_freed.notify_all();
    }

    bool IsMine()
    {
        const std::lock_guard<std::mutex> guard(m_mutex);
        return m_owner == std::this_thread::get_id();
    }

private:
    void Take()
    {
        m_owner = std::this_thread::get_id();
        ++m_depth;
    }

    std::mutex m_mutex;
    std::condition_variable m_freed;
    std::thread::id m_owner;
    int m_depth = 0;
    int m_waiting = 0;
};
