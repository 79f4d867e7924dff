#pragma once

#include "sync/CWorkerTask.h"

#include <QDateTime>

class CAppData;

// Downloads what the shown user has around a date that wasn't downloaded yet. Worker B.
class CDownloadData : public CWorkerTask
{
public:
    CDownloadData(CAppData& hub, const QDateTime& date) : m_hub(hub), m_date(date) {}
    void Run() override;

private:
    CAppData& m_hub;
    const QDateTime m_date;
};
