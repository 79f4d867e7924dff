#include "report/output/run/CRunDocuments.h"

#include "base/files/CFileOperations.h"
#include "base/text/TextUtilities.h"
#include "paint/painter/QmPainter.h"
#include "platform/files/RegularFile.h"
#include "report/output/run/CPrintObjects.h"

#include <QDeadlineTimer>
#include <QDir>
#include <QFileInfo>
#include <QPrinter>
#include <QRegularExpression>
#include <QThread>

#include <utility>

namespace {

// Qt reports no error when the disk runs full, so the end of the file has to be checked.
bool IsCompletePdf(const QString& path)
{
    constexpr qint64 TailSize = 16;
    QFile file(path);
    return file.size() > TailSize && file.open(QIODevice::ReadOnly) && file.seek(file.size() - TailSize)
           && file.read(TailSize).contains("%%EOF");
}

// Any folders in a document's name were written by the definition. They are kept when they lead down from the chosen
// file's folder; otherwise they become part of the file's own name.
QString MakeRelativePath(const QString& name)
{
    static const QRegularExpression leadsElsewhere(QStringLiteral(R"(^/|^[A-Za-z]:/|\.\..*/)"));
    const QString path = QString(name).replace('\\', '/');
    QStringList parts = path.contains(leadsElsewhere) ? QStringList{path} : path.split('/');
    for (QString& part : parts)
        part = MakeValidFileName(ToZnChars(part));
    return parts.join('/');
}

// Returns a path beside the chosen file and with its extension. A number is added if the run has already written it.
QString MakeOutputFileName(const QString& chosen, const QString& name, const QStringList& written)
{
    const QFileInfo file(chosen);
    const QString stem = file.dir().filePath(MakeRelativePath(name));
    const QString extension = file.suffix().isEmpty() ? QString() : QString('.' + file.suffix());
    QString path = stem + extension;
    for (int number = 2; written.contains(path); ++number)
        path = stem + " (" + QString::number(number) + ')' + extension;
    return path;
}

// Handles events for longer than it takes a message to fade in. The window isn't drawn while a job blocks it.
void LetMessageAppear()
{
    for (const QDeadlineTimer end(300); !end.hasExpired(); QThread::msleep(5))
        ProcessPrintEvents();
}

} // namespace

CRunDocuments::CRunDocuments(CPrintObjects& root, QPrinter& printer, QmPainter& painter)
    : m_root(root), m_printer(printer), m_painter(painter), m_chosenFile(printer.outputFileName()),
      m_isForQueue(printer.outputFormat() == QPrinter::NativeFormat && m_chosenFile.isEmpty())
{
}

CRunDocuments::~CRunDocuments()
{
    if (m_printer.outputFileName() != m_chosenFile)
        m_printer.setOutputFileName(m_chosenFile);
}

bool CRunDocuments::Begin(const QString& name)
{
    End();
    const QString path = m_hasFailed ? QString() : MakeNextFile(name);
    if (!path.isEmpty()) {
        m_printer.setOutputFileName(path);
        m_isOpen = m_painter.StartDocument(&m_printer, name);
    }
    if (!m_isOpen)
        Fail();
    return m_isOpen;
}

// Returns an empty path when no file can be made.
QString CRunDocuments::MakeNextFile(const QString& name)
{
    if (m_isForQueue)
        return m_jobs.Add();
    if (name.isEmpty() || m_chosenFile.isEmpty())
        return m_chosenFile;
    const QString path = MakeOutputFileName(m_chosenFile, name, m_root.GetOutputFiles());
    // If the folder can't be made, opening the file fails, and that failure is reported.
    static_cast<void>(CreateDirectoryPath(path));
    return path;
}

void CRunDocuments::End()
{
    if (!Close())
        return;
    if (!IsCompletePdf(m_printer.outputFileName())) {
        qWarning("There is no room for all pages in %s", qUtf8Printable(m_printer.outputFileName()));
        Fail();
        RemoveFile();
    } else if (m_isForQueue) {
        m_jobs.NoteOptions(m_printer);
    } else {
        m_root.AddOutputFile(m_printer.outputFileName());
    }
}

void CRunDocuments::Finish()
{
    End();
    // A preview makes no jobs.
    if (!m_jobs.IsEmpty() && !m_hasFailed)
        SendJobs();
}

void CRunDocuments::Drop()
{
    if (Close())
        RemoveFile();
}

// Returns false when no document was open.
bool CRunDocuments::Close()
{
    if (m_painter.isActive())
        m_painter.End();
    return std::exchange(m_isOpen, false);
}

void CRunDocuments::SendJobs()
{
    const auto sending = m_root.SetIsSending();
    // The end of the layout has closed the progress message with its cancel button.
    m_root.NotifyPageStarted(PrintEventKind::Sending, m_root.GetCurrentPageNumber());
    LetMessageAppear();
    const auto isCancelled = [this] { return m_root.IsCancelled(); };
    if (!m_jobs.Send(m_printer, isCancelled) && !isCancelled())
        Fail();
    if (m_jobs.HasReachedQueue())
        m_root.SetHasReachedQueue();
}

void CRunDocuments::RemoveFile()
{
    const QString path = m_printer.outputFileName();
    // A device that was named as the file stays, of course, and so does a link to a file.
    if (!m_isForQueue && IsRegularFile(path) && !QFile::remove(QFileInfo(path).canonicalFilePath()))
        qWarning("The unfinished file can't be removed: %s", qUtf8Printable(path));
}

void CRunDocuments::Fail()
{
    if (!std::exchange(m_hasFailed, true) && !m_isForQueue)
        m_failedFile = m_printer.outputFileName();
}
