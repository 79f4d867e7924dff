#pragma once

#include <chrono>
#include <condition_variable>
#include <mutex>

// A mutex that isn't recursive: the thread that holds it must not lock it again.
class CMutex : public std::timed_mutex
{
public:
    // Both return false when another thread holds the mutex, the second after waiting ms milliseconds.
    [[nodiscard]] bool TryLock() { return try_lock(); }
    [[nodiscard]] bool TryLockFor(int ms) { return try_lock_for(std::chrono::milliseconds(ms)); }
};

// unlock() and lock() free the mutex and take it again before the locker ends.
using CMutexLocker = std::unique_lock<CMutex>;

// Lets threads wait for a change of state that a mutex guards. Change the state with the mutex held and then call
// WakeAll, so that no wake-up is lost.
class CWaitCondition
{
public:
    void WakeAll() { m_condition.notify_all(); }

    // Frees the locker's mutex while it waits. False when isReady still fails after ms
    // milliseconds; -1 waits without limit.
    template<class Ready> bool Wait(CMutexLocker& locker, int ms, Ready isReady)
    {
        if (ms >= 0)
            return m_condition.wait_for(locker, std::chrono::milliseconds(ms), isReady);
        m_condition.wait(locker, isReady);
        return true;
    }

private:
    std::condition_variable_any m_condition;
};
