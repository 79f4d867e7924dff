#pragma once

#include "base/files/CTemporaryFile.h"

#include <QByteArray>

#include <deque>
#include <functional>
#include <utility>
#include <vector>

class QPrinter;

// The jobs that one run sends to a printer's queue. Qt would hand over each job as soon as its painter ends, also after
// a cancel. So Qt only writes them, into private files, and the queue gets them when the whole run has succeeded.
class CPrintJobs
{
public:
    bool IsEmpty() const { return m_jobs.empty(); }
    // Begins a job. Returns the file into which the printer has to write it, or an empty path when none can be made.
    QString Add();
    // Notes how the printer would print the job that was added last. It is called when the job's pages are complete,
    // because they set the orientation.
    void NoteOptions(const QPrinter& printer);
    // Hands the jobs to the printer's queue. Each blocks for as long as the print server takes, but events are handled
    // in between. When the queue refuses a job or the user cancels, those before it are taken back, and the answer is
    // false.
    [[nodiscard]] bool Send(const QPrinter& printer, const std::function<bool()>& isCancelled);
    // True once the queue has had a job. Sheets of it may come out, even after it was taken back.
    bool HasReachedQueue() const { return m_hasReachedQueue; }

private:
    // The texts are in UTF-8, as the print server wants them.
    struct Job
    {
        CTemporaryFile file;
        QByteArray title;
        std::vector<std::pair<QByteArray, QByteArray>> options;
    };

    static int Send(const QByteArray& queue, const Job& job);
    static void TakeBack(const QByteArray& queue, const std::vector<int>& numbers);

    std::deque<Job> m_jobs;
    bool m_hasReachedQueue = false;
};
