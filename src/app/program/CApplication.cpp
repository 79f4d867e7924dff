#include "app/program/CApplication.h"

#include "app/program/CProgram.h"
#include "base/core/UserHooks.h"
#include "widgets/dialogs/MessageBox.h"

#include <QDesktopServices>
#include <QWindow>

#include <clocale>

namespace {

void FillUserHooks()
{
    UserHooks::SetAsker([](const QString& title, const QString& text, int flags) { return MessageBoxCaption(text, title, flags); });
    UserHooks::SetOpener([](const QUrl& document) { return QDesktopServices::openUrl(document); });
}

} // namespace

CApplication::CApplication(int& argc, char** argv) : QApplication(argc, argv)
{
    // Qt took it from the user's language.
    std::setlocale(LC_NUMERIC, "C");
    setOrganizationName(QStringLiteral("Zenta"));
    setApplicationName(QStringLiteral("Zadeve"));
    setDesktopFileName(QStringLiteral("Zadeve"));
    FillUserHooks();
    m_program = std::make_unique<CProgram>(m_parts, argc, argv);
    QMetaObject::invokeMethod(this, &CApplication::Initialize, Qt::QueuedConnection);
}

CApplication::~CApplication() = default;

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
