#pragma once

#include "model/base/TableNumber.h"
#include "sync/request/CDownload.h"

#include <memory>

// Asks for what is new in one table, in its read window. The service keeps the tables in
// three places, each with a class of its own.
class CDownloadKwotel : public CDownload
{
public:
    CDownloadKwotel() : CDownloadKwotel("kwotel") {}

    // Null for a table that the service doesn't have.
    static std::unique_ptr<CDownload> Create(TableNumber table);

protected:
    explicit CDownloadKwotel(const char* connection) : CDownload(connection) {}

    void PrepareRequest(const CReadWindow* window, const CSyncIdentity& identity) override;
};

// The timetable.
class CDownloadSchedule : public CDownloadKwotel
{
public:
    CDownloadSchedule() : CDownloadKwotel("schedule") {}
};

// What teachers and students wrote.
class CDownloadZadeve : public CDownloadKwotel
{
public:
    CDownloadZadeve() : CDownloadKwotel("zadeve") {}
};
