#include "app/program/CApplication.h"

#include "app/hub/CAppData.h"
#include "app/program/CProgram.h"
#include "base/core/UserHooks.h"
#include "widgets/dialogs/MessageBox.h"

#include <QDesktopServices>
#include <QWindow>

#include <clocale>
#include <cstdlib>

namespace {

void FillUserHooks()
{
    UserHooks::SetAsker(
        [](const QString& title, const QString& text, int flags) { return MessageBoxCaption(text, title, flags); });
    UserHooks::SetOpener([](const QUrl& document) { return QDesktopServices::openUrl(document); });
}

} // namespace

CApplication::CApplication(int& argc, char** argv) : QApplication(argc, argv)
{
    // Qt has set the number format from the user's language, but files and SQL need a decimal point.
    std::setlocale(LC_NUMERIC, "C");
    setOrganizationName(QStringLiteral("Zenta"));
    setApplicationName(QStringLiteral("Zadeve"));
    setDesktopFileName(QStringLiteral("Zadeve"));
    FillUserHooks();
    m_program = std::make_unique<CProgram>(m_parts, argc, argv);
    connect(&m_terminationSignals, &TerminationSignals::Received, &m_program->GetHub(), &CAppData::Terminate);
    QMetaObject::invokeMethod(this, &CApplication::Initialize, Qt::QueuedConnection);
}

CApplication::~CApplication() = default;

int CApplication::Run()
{
    const int exitCode = exec();
    CAppData& hub = m_program->GetHub();
    hub.PrepareForClose(false);
    if (!hub.HasUnsavedChanges())
        return exitCode;
    qCritical("Saving failed: the planner ends with changes that are not saved.");
    return EXIT_FAILURE;
}

void CApplication::Initialize()
{
    // A web service that doesn't answer must not look like a program that doesn't start:
    // the window is there before anybody signs in.
    if (m_program->StartQml())
        m_program->SignInAndLoad();
    else
        exit(EXIT_FAILURE);
}

bool CApplication::event(QEvent* event)
{
    if (event->type() != QEvent::Close)
        return QApplication::event(event);
    event->accept();
    const QWindowList windows = topLevelWindows();
    for (QWindow* window : windows) {
        notify(window, event);
        if (!event->isAccepted())
            return QApplication::event(event);
    }
    return true;
}
