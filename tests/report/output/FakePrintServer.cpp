#include "report/output/FakePrintServer.h"

#include <QFile>
#include <QTemporaryFile>

#include <cups/cups.h>
#include <cups/ppd.h>

#include <algorithm>

namespace {

FakePrintServer* s_server = nullptr;

// The queue "Hall" prints on both sides, and has no A5.
const char* const Description = R"(*PPD-Adobe: "4.3"
*LanguageEncoding: ISOLatin1
*OpenUI *PageSize: PickOne
*DefaultPageSize: A4
*PageSize A4/A4: ""
*PageSize A6/A6: ""
*CloseUI: *PageSize
*ImageableArea A4: "0 0 595 842"
*ImageableArea A6: "0 0 298 420"
*PaperDimension A4: "595 842"
*PaperDimension A6: "298 420"
*OpenUI *Duplex: PickOne
*DefaultDuplex: DuplexNoTumble
*Duplex None: ""
*Duplex DuplexNoTumble: ""
*CloseUI: *Duplex
)";

} // namespace

FakePrintServer::FakePrintServer()
{
    s_server = this;
}

FakePrintServer::~FakePrintServer()
{
    s_server = nullptr;
}

int cupsGetDests(cups_dest_t** queues)
{
    *queues = nullptr;
    if (!s_server)
        return 0;
    const int count = cupsAddDest("Hall", nullptr, 0, queues);
    (*queues)->is_default = 1;
    return count;
}

cups_dest_t* cupsGetNamedDest(http_t*, const char* name, const char*)
{
    cups_dest_t* queue = nullptr;
    if (s_server && qstrcmp(name, "Hall") == 0)
        cupsAddDest(name, nullptr, 0, &queue);
    return queue;
}

// The caller removes the file.
const char* cupsGetPPD(const char*)
{
    static QByteArray path;
    QTemporaryFile file;
    file.setAutoRemove(false);
    if (!file.open() || file.write(Description) < 0)
        return nullptr;
    path = QFile::encodeName(file.fileName());
    return path.constData();
}

int cupsPrintFile(const char*, const char* path, const char* title, int count, cups_option_t* options)
{
    QFile file(QFile::decodeName(path));
    if (s_server && s_server->duringJob)
        s_server->duringJob(static_cast<int>(s_server->jobs.size()) + 1);
    if (!s_server || s_server->limit-- <= 0 || !file.open(QIODevice::ReadOnly))
        return 0;
    FakePrintServer::Job job{static_cast<int>(s_server->jobs.size()) + 1, title, {}, file.readAll()};
    for (int i = 0; i < count; ++i)
        job.options.insert(options[i].name, options[i].value);
    s_server->jobs.push_back(job);
    return job.number;
}

int cupsCancelJob(const char*, int number)
{
    auto& jobs = s_server->jobs;
    jobs.erase(std::remove_if(jobs.begin(), jobs.end(), [&](const auto& job) { return job.number == number; }),
        jobs.end());
    return 1;
}
