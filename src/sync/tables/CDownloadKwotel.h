#pragma once

#include "sync/request/CDownload.h"

// Asks for what is new in one table, in its read window. The service keeps the tables in
// three places, each with a class of its own.
class CDownloadKwotel : public CDownload
{
public:
    CDownloadKwotel() : CDownloadKwotel("kwotel") {}

protected:
    explicit CDownloadKwotel(const char* connection) : CDownload(connection) {}

    void PrepareRequest(const CReadWindow* window, const CSyncIdentity& identity) override;
};

// Asks for a table of the timetable.
class CDownloadSchedule : public CDownloadKwotel
{
public:
    CDownloadSchedule() : CDownloadKwotel("schedule") {}
};

// Asks for a table of what teachers and students wrote.
class CDownloadZadeve : public CDownloadKwotel
{
public:
    CDownloadZadeve() : CDownloadKwotel("zadeve") {}
};
