#pragma once

#include <atomic>
#include <functional>

// The downloads that a person waits for: a student's agenda, an unread day, what a report needs.
// Worker B does one thing at a time, so any other transfer has to give way to them.
class CAwaitedDownloads
{
public:
    // Called on the GUI thread just before the download is handed to worker B.
    void Announce() { ++m_announced; }
    // Called on worker B exactly once for each announcement, in the same order.
    void Run(const std::function<void()>& download)
    {
        ++m_begun;
        m_isRunning = true;
        download();
        m_isRunning = false;
    }
    // Called on worker B for a download in the background that has many others behind it, such as those of a whole
    // class. It gives way like any other, but also gives up as soon as one that a person waits for.
    void RunImpatiently(const std::function<void()>& download)
    {
        m_isImpatient = true;
        download();
        m_isImpatient = false;
    }
    // Stops the downloads that were announced so far. Later ones run as usual. Any thread.
    void Cancel() { m_cancelled = m_announced.load(); }

    // These three tell worker B about the transfer that it is busy with.
    bool IsRunning() const { return m_isRunning; }
    bool MustGiveUpSoon() const { return m_isRunning || m_isImpatient; }
    bool MustStop() const { return m_isRunning ? m_begun <= m_cancelled : m_begun < m_announced; }

private:
    // All three count downloads since the start of the program.
    std::atomic<int> m_announced{0};
    std::atomic<int> m_begun{0};
    std::atomic<int> m_cancelled{0};
    std::atomic<bool> m_isRunning{false};
    std::atomic<bool> m_isImpatient{false};
};
