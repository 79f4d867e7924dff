#include "sync/tables/CWebSynchronizerProgressInfo.h"

#include "sync/tables/CWebSynchronizerNotifier.h"

void CWebSynchronizerProgressInfo::SetTotal(qint64 total)
{
    m_total = total;
    m_received = 0;
}

void CWebSynchronizerProgressInfo::SetProgress(qint64 step)
{
    m_received += step;
    const int share = 100 / (m_tableCount - 1);
    const int percent = m_total > 0 ? static_cast<int>(m_received * share / m_total) : 0;
    if (percent <= m_reported)
        return;
    m_reported = percent;
    if (m_notifier)
        Q_EMIT m_notifier->Progress(m_basePercent + percent);
}

void CWebSynchronizerProgressInfo::FinishTable(int table)
{
    m_reported = 0;
    m_basePercent = table * 100 / (m_tableCount - 1);
    if (m_notifier)
        Q_EMIT m_notifier->Progress(m_basePercent);
}
