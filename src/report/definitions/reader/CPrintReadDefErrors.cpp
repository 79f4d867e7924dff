#include "report/definitions/reader/CPrintReadDef.h"

#include "widgets/dialogs/CDialogErrorReport.h"

#include <QCoreApplication>
#include <QObjectCleanupHandler>
#include <QThread>

namespace {

// Nobody reads more errors than this, and each may cost a pass through the file to find its line.
constexpr int MaxErrors = 100;

// The user may still be reading the errors when the report is gone, so the dialog lives until it is closed or the
// application ends.
void LeaveToUser(QWidget& dialog)
{
    static QObjectCleanupHandler dialogs;
    if (dialogs.isEmpty())
        qAddPostRoutine([] { dialogs.clear(); });
    dialogs.add(&dialog);
    dialog.setAttribute(Qt::WA_DeleteOnClose);
}

} // namespace

CPrintReadDef::~CPrintReadDef()
{
    // Messages that another thread has just sent would otherwise be lost.
    QCoreApplication::sendPostedEvents(this, QEvent::MetaCall);
    if (m_dialog && m_dialog->isVisible())
        LeaveToUser(*m_dialog);
    else
        delete m_dialog;
}

void CPrintReadDef::ReportError(const ZnChar* message, int line)
{
    ReportErrorText(ToQString(message), line);
}

void CPrintReadDef::ReportErrorText(const QString& message, int line)
{
    const bool isBeingRead = line == CurrentLine && isOpen();
    if (line == CurrentLine)
        line = GetCurrentLine();
    if (IsNewError(line, message))
        Deliver({line, isBeingRead ? QString(GetCurrentText()) : ReadSourceLine(line), BuildCallChain(), message});
}

void CPrintReadDef::ReportFileError(const QString& message)
{
    Deliver({-1, {}, {}, message});
}

void CPrintReadDef::ForgetErrors()
{
    const QMutexLocker lock(&m_errorMutex);
    m_reportedErrors.clear();
}

// A line in a procedure, or of an object in a repeat, would otherwise report the same error again and again.
bool CPrintReadDef::IsNewError(int line, const QString& message)
{
    QMutexLocker lock(&m_errorMutex);
    const auto error = qMakePair(line, message.left(CDefinitionError::MaxShownLength));
    if (m_reportedErrors.size() > MaxErrors || m_reportedErrors.contains(error))
        return false;
    m_reportedErrors.insert(error);
    if (m_reportedErrors.size() <= MaxErrors)
        return true;
    lock.unlock();
    ReportFileError(tr("Er zijn nog meer fouten; die worden niet getoond."));
    return false;
}

QString CPrintReadDef::ReadSourceLine(int line) const
{
    CPrintReadDef file;
    return line > 0 && file.Open(m_fileName) && file.SkipToLine(line) ? file.GetRawLine() : QCString();
}

void CPrintReadDef::Deliver(const CDefinitionError& error)
{
    if (m_errorHandler)
        m_errorHandler(error);
    else
        ShowMessage(error.ToHtml());
}

void CPrintReadDef::ShowMessage(const QString& text)
{
    if (QThread::currentThread() != QCoreApplication::instance()->thread()) {
        Q_EMIT ShowMessageInMainThread(text);
        return;
    }
    if (!m_dialog) {
        m_dialog = new CDialogErrorReport(m_dialogParent);
        m_dialog->SetPath(m_fileName);
    }
    m_dialog->AddMessage(text);
    m_dialog->show();
    m_dialog->raise();
}

void CPrintReadDef::BringErrorsToFront()
{
    // Errors of the layout come from another thread, and the last ones may still be on their way.
    QCoreApplication::sendPostedEvents(this, QEvent::MetaCall);
    if (!m_dialog || !m_dialog->isVisible())
        return;
    m_dialog->raise();
    m_dialog->activateWindow();
}
