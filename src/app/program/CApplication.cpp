#include "app/program/CApplication.h"

#include "app/hub/CAppData.h"
#include "app/hub/CLoginBase.h"
#include "app/settings/CProperty.h"
#include "app/settings/CTranslationLoader.h"
#include "app/ui/CMainWindow.h"
#include "app/ui/RegisterQmlTypes.h"
#include "base/core/UserHooks.h"
#include "sync/photos/CStudentPhotoProvider.h"
#include "sync/tables/CWebSynchronizerNotifier.h"
#include "widgets/dialogs/MessageBox.h"

#include <QDesktopServices>
#include <QQmlContext>
#include <QQmlEngine>

#include <clocale>
#include <cstring>

namespace {

void FillUserHooks()
{
    UserHooks::SetAsker([](const QString& title, const QString& text, int flags) { return MessageBoxCaption(text, title, flags); });
    UserHooks::SetOpener([](const QUrl& document) { return QDesktopServices::openUrl(document); });
}

} // namespace

CApplication::CApplication(int& argc, char** argv) : QApplication(argc, argv), m_argc(argc), m_argv(argv)
{
    // Qt took it from the user's language.
    std::setlocale(LC_NUMERIC, "C");
    setOrganizationName(QStringLiteral("Zenta"));
    setApplicationName(QStringLiteral("Zadeve"));
    FillUserHooks();

    CAppData::CreateInstance(m_parts);
    CTranslationLoader& translations = CAppData::GetInstance()->GetTranslationLoader();
    translations.InitLanguage(m_argc, m_argv);
    translations.InstallTranslators();
    QMetaObject::invokeMethod(this, &CApplication::Initialize, Qt::QueuedConnection);
}

CApplication::~CApplication()
{
    // While there is still a window: it may hold a text that nobody took over yet.
    CAppData::GetInstance()->PrepareForClose(false);
    m_mainWindow.reset();
    m_engine.reset();
    CAppData::DestroyInstance();
}

void CApplication::Initialize()
{
    CAppData& hub = *CAppData::GetInstance();
    m_notifier = std::make_unique<CWebSynchronizerNotifier>();
    CWebSynchronizerNotifier::SetCurrent(m_notifier.get());
    ApplyScaleFactor();
    if (!StartQml()) {
        exit(EXIT_FAILURE);
        return;
    }
    // A web service that doesn't answer must not look like a program that doesn't start:
    // the window is there before anybody signs in.
    const bool hasStoredLogin = hub.GetAppLogin().ReadStoredLogin();
    if (hasStoredLogin || hub.LoginLoop())
        hub.LoadData(hasStoredLogin);
}

bool CApplication::StartQml()
{
    CAppData& hub = *CAppData::GetInstance();
    RegisterQmlTypes();
    m_engine = std::make_unique<QQmlEngine>();
    m_engine->addImportPath(QStringLiteral("qrc:/QML"));
    connect(m_engine.get(), &QQmlEngine::quit, this, &QCoreApplication::quit);
    m_engine->rootContext()->setContextProperty(QStringLiteral("appData"), &hub);
    m_engine->addImageProvider(QStringLiteral("StudentPhoto"), new CStudentPhotoProvider(hub.GetSyncHost()));
    m_mainWindow = std::make_unique<CMainWindow>(hub, *m_engine);
    m_mainWindow->Show();
    return m_mainWindow->HasWindow();
}

std::optional<double> CApplication::GetWantedScaleFactor() const
{
    constexpr char option[] = "-ScaleFactor:";
    constexpr int length = sizeof(option) - 1;
    std::optional<double> scaleFactor;
    for (int i = 1; i < m_argc; ++i) {
        if (std::strncmp(m_argv[i], option, length) == 0)
            scaleFactor = 0.01 * std::atoi(m_argv[i] + length);
    }
    return scaleFactor;
}

void CApplication::ApplyScaleFactor()
{
    const std::optional<double> scaleFactor = GetWantedScaleFactor();
    if (!scaleFactor)
        return;
    CAppData& hub = *CAppData::GetInstance();
    hub.GetProperties().SetScaleFactor(*scaleFactor);
    // The first database that is read brings its own.
    const auto connection = std::make_shared<QMetaObject::Connection>();
    *connection = connect(&hub, &CAppData::UserDataReadyChanged, this, [=, &hub](bool ready) {
        if (!ready)
            return;
        disconnect(*connection);
        hub.GetProperties().SetScaleFactor(*scaleFactor);
    });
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
