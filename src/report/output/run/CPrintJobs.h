#pragma once

#include "base/files/CTemporaryFile.h"

#include <QByteArray>

#include <deque>
#include <utility>
#include <vector>

class QPrinter;

// The jobs that one run sends to a printer's queue. Qt would hand over each job as soon as its painter ends, also after
// a cancel. So Qt only writes them, into private files, and the queue gets them when the whole run has succeeded.
class CPrintJobs
{
public:
    // Begins a job. Returns the file into which the printer has to write it, or an empty path when none can be made.
    QString Add();
    // Notes how the printer would print the job that was added last. It is called when the job's pages are complete,
    // because they set the orientation.
    void NoteOptions(const QPrinter& printer);
    // Hands all jobs to the printer's queue. When that refuses one, those before it are taken back, and the answer is
    // false.
    [[nodiscard]] bool Send(const QPrinter& printer) const;

private:
    // The texts are in UTF-8, as the print server wants them.
    struct Job
    {
        CTemporaryFile file;
        QByteArray title;
        std::vector<std::pair<QByteArray, QByteArray>> options;
    };

    static int Send(const QByteArray& queue, const Job& job);

    std::deque<Job> m_jobs;
};
