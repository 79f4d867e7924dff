#pragma once

#include "report/output/run/CPrintJobs.h"

#include <QString>

class CPrintObjects;
class QmPainter;
class QPrinter;

// The documents that one run writes: PDF files, or the jobs for a printer's queue. Unless the run reaches its end, the
// queue gets none of them. A file that isn't whole is removed. It is used on the GUI thread.
class CRunDocuments
{
public:
    // The printer holds the name of the file that the user chose, or none when its queue is to print.
    CRunDocuments(CPrintObjects& root, QPrinter& printer, QmPainter& painter);
    // Gives the printer the chosen file again, since a report may have switched to others.
    ~CRunDocuments();
    Q_DISABLE_COPY(CRunDocuments)

    // Begins a document on the painter, after ending the one before it. A PDF file with a name of its own lies beside
    // the chosen one. After a failure no further document begins, and the painter is inactive.
    [[nodiscard]] bool Begin(const QString& name = {});
    void End();
    // One of these ends the run. The first also gives the queue its jobs, unless the user cancels meanwhile, and the
    // second drops the open document.
    void Finish();
    void Drop();

    bool HasFailed() const { return m_hasFailed; }
    // The file that couldn't be written, or an empty path when the printer has failed.
    const QString& GetFailedFile() const { return m_failedFile; }

private:
    QString MakeNextFile(const QString& name);
    bool Close();
    void SendJobs();
    void RemoveFile();
    void Fail();

    CPrintObjects& m_root;
    QPrinter& m_printer;
    QmPainter& m_painter;
    const QString m_chosenFile;
    const bool m_isForQueue;
    CPrintJobs m_jobs;
    bool m_isOpen = false;
    bool m_hasFailed = false;
    QString m_failedFile;
};
