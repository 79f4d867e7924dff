#pragma once

// Counts how often in a row the background's uploads, or its downloads, have failed. A single failure isn't worth a
// message; the user hears of the second one, and then of no other until it has worked again. Worker B.
class CFailureCount
{
public:
    void Note(bool hasFailed)
    {
        if (!hasFailed)
            *this = {};
        else
            ++m_failures;
    }

    bool IsNews() const { return m_failures > 1 && !m_isTold; }
    bool IsTold() const { return m_isTold; }
    void SetTold() { m_isTold = true; }

private:
    int m_failures = 0;
    bool m_isTold = false;
};
