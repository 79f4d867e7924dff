#pragma once

#include <QDeadlineTimer>

// Counts how often in a row the background's uploads, or its downloads, have failed. A single failure isn't worth a
// message; the user hears of the second one, and then of no other until it has worked again. Worker B.
class CFailureCount
{
public:
    void Note(bool hasFailed)
    {
        if (!hasFailed)
            *this = {};
        else if (m_forgiven.hasExpired())
            ++m_failures;
    }
    // The network of a laptop that has slept is often back only later. Until it works, failures don't count for some
    // minutes.
    void Forgive()
    {
        constexpr int forgivenTime = 300000;
        m_failures = 0;
        m_forgiven.setRemainingTime(forgivenTime);
    }

    bool IsNews() const { return m_failures > 1 && !m_isTold; }
    bool IsTold() const { return m_isTold; }
    void SetTold() { m_isTold = true; }

private:
    int m_failures = 0;
    bool m_isTold = false;
    QDeadlineTimer m_forgiven;
};
