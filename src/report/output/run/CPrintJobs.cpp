#include "report/output/run/CPrintJobs.h"

#include "report/objects/base/CPrintObject.h"

#include <QPrintEngine>
#include <QPrinter>

#include <cups/cups.h>

namespace {

// Under this key Qt's print engine keeps what the print dialog chose beyond QPrinter's own properties, as a list of
// names and values in turn. Only Qt's private headers name it.
constexpr auto DialogOptions = static_cast<QPrintEngine::PrintEnginePropertyKey>(0xfe00);

const char* GetSides(const QPrinter& printer)
{
    const bool isUpright = printer.pageLayout().orientation() == QPageLayout::Portrait;
    switch (printer.duplex()) {
    case QPrinter::DuplexNone: return "one-sided";
    case QPrinter::DuplexLongSide: return "two-sided-long-edge";
    case QPrinter::DuplexShortSide: return "two-sided-short-edge";
    case QPrinter::DuplexAuto: break;
    }
    return isUpright ? "two-sided-long-edge" : "two-sided-short-edge";
}

} // namespace

QString CPrintJobs::Add()
{
    return m_jobs.emplace_back().file.GetPath();
}

// These are the options that Qt itself would send, in the same order.
void CPrintJobs::NoteOptions(const QPrinter& printer)
{
    Job& job = m_jobs.back();
    job.title = printer.docName().toUtf8();

    job.options = {{"media", printer.pageLayout().pageSize().key().toUtf8()}};
    if (printer.copyCount() > 1) {
        job.options.emplace_back("copies", QByteArray::number(printer.copyCount()));
        if (printer.collateCopies())
            job.options.emplace_back("Collate", "True");
    }
    job.options.emplace_back("sides", GetSides(printer));
    if (printer.pageLayout().orientation() == QPageLayout::Landscape)
        job.options.emplace_back("landscape", "");
    const QStringList chosen = printer.printEngine()->property(DialogOptions).toStringList();
    for (int name = 0; name + 1 < chosen.size(); name += 2)
        job.options.emplace_back(chosen[name].toUtf8(), chosen[name + 1].toUtf8());
}

bool CPrintJobs::Send(const QPrinter& printer, const std::function<bool()>& isCancelled)
{
    // What follows a slash is the name of a set of options, which the printer has read already.
    const QByteArray queue = printer.printerName().section('/', 0, 0).toUtf8();
    std::vector<int> sent;
    for (const Job& job : m_jobs) {
        const int number = isCancelled() ? 0 : Send(queue, job);
        if (number != 0) {
            sent.push_back(number);
            m_hasReachedQueue = true;
        }
        // The user may have cancelled while the job blocked the window, even during the last one.
        ProcessPrintEvents();
        if (number == 0 || isCancelled()) {
            TakeBack(queue, sent);
            return false;
        }
    }
    return true;
}

// The last job goes first, because it is the furthest from being printed.
void CPrintJobs::TakeBack(const QByteArray& queue, const std::vector<int>& numbers)
{
    for (auto number = numbers.rbegin(); number != numbers.rend(); ++number) {
        if (!cupsCancelJob(queue, *number))
            qWarning("The print job %d can't be taken back: %s", *number, cupsLastErrorString());
        ProcessPrintEvents();
    }
}

// Returns the job's number, or 0 when the queue refuses it.
int CPrintJobs::Send(const QByteArray& queue, const Job& job)
{
    std::vector<cups_option_t> options;
    for (const auto& [name, value] : job.options)
        options.push_back({const_cast<char*>(name.constData()), const_cast<char*>(value.constData())});
    const int number = cupsPrintFile(queue, QFile::encodeName(job.file.GetPath()), job.title,
        static_cast<int>(options.size()), options.data());
    if (number == 0)
        qWarning("The queue \"%s\" refused a print job: %s", queue.constData(), cupsLastErrorString());
    return number;
}
