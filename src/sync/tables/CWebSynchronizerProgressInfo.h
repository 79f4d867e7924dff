#pragma once

#include "sync/CStopCheck.h"

class CWebSynchronizerNotifier;

// Turns the bytes of a run's downloads into percents: every table has the same share.
class CWebSynchronizerProgressInfo : public CStopCheck
{
public:
    // The host and the notifier aren't owned; the notifier may be null.
    CWebSynchronizerProgressInfo(const CSyncHost& host, CWebSynchronizerNotifier* notifier, int tableCount)
        : CStopCheck(host), m_notifier(notifier), m_tableCount(tableCount)
    {
    }

    void SetProgress(qint64 step) override;
    void SetTotal(qint64 total) override;

    // `table` is the table's place in the run, counted from 0.
    void FinishTable(int table);

private:
    CWebSynchronizerNotifier* const m_notifier;
    const int m_tableCount;
    int m_basePercent = 0;
    // For the table that is being read: the percentage reported so far, and the bytes received and expected.
    int m_reported = 0;
    qint64 m_received = 0;
    qint64 m_total = 0;
};
