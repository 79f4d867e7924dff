#include "app/program/CProgram.h"

#include "app/hub/CAppData.h"
#include "app/hub/CLoginBase.h"
#include "app/printing/CProgramLook.h"
#include "app/printing/CProgramPrinter.h"
#include "app/settings/CProperty.h"
#include "app/settings/CTranslationLoader.h"
#include "app/ui/CMainWindow.h"
#include "app/ui/RegisterQmlTypes.h"
#include "base/core/IsGuiThread.h"
#include "base/strings/QCString.h"
#include "platform/files/PrivateFolder.h"
#include "sync/photos/CStudentPhotoProvider.h"
#include "sync/tables/CWebSynchronizerNotifier.h"

#include <QDir>
#include <QGuiApplication>
#include <QIcon>
#include <QQmlContext>
#include <QQmlEngine>
#include <QSettings>
#include <QStandardPaths>

#include <cstdlib>
#include <cstring>
#include <optional>

namespace {

// Earlier versions let the browser of the sign-in keep its cookies and the login code.
void RemoveOldBrowserFolders()
{
    for (const auto location : {QStandardPaths::AppDataLocation, QStandardPaths::CacheLocation})
        QDir(QStandardPaths::writableLocation(location) + QStringLiteral("/QtWebEngine")).removeRecursively();
}

CAppData& CreateHub(CAppParts& parts)
{
    // This comes before anybody writes a setting; later writes keep the file's mode.
    if (!MakePrivateFile(QSettings().fileName()))
        qWarning("The settings file can't be made private");
    CAppData::CreateInstance(parts);
    return *CAppData::GetInstance();
}

// Reads the switch -ScaleFactor:, which is in per cent. When it is given twice, the last one counts.
std::optional<double> ReadScaleFactor(int argc, const char* const* argv)
{
    constexpr char option[] = "-ScaleFactor:";
    constexpr int length = sizeof(option) - 1;
    std::optional<double> scaleFactor;
    for (int i = 1; i < argc; ++i) {
        if (std::strncmp(argv[i], option, length) == 0)
            scaleFactor = 0.01 * std::strtol(argv[i] + length, nullptr, 10);
    }
    return scaleFactor;
}

} // namespace

CProgram::CProgram(CAppParts& parts, int argc, const char* const* argv)
    : m_notifier(std::make_unique<CWebSynchronizerNotifier>()), m_hub(CreateHub(parts))
{
    RegisterQCString();
    RemoveOldBrowserFolders();
    RemoveOldTemporaryFiles();
    CWebSynchronizerNotifier::SetCurrent(m_notifier.get());
    CTranslationLoader& translations = m_hub.GetTranslationLoader();
    translations.InitLanguage(argc, argv);
    translations.InstallTranslators();
    if (const std::optional<double> scaleFactor = ReadScaleFactor(argc, argv))
        ApplyScaleFactor(*scaleFactor);
}

CProgram::~CProgram()
{
    // The hub closes while the window still exists, because a field may hold a text that isn't saved yet.
    m_hub.PrepareForClose(false);
    m_printer.reset();
    m_look.reset();
    m_mainWindow.reset();
    m_engine.reset();
    CAppData::DestroyInstance();
    CWebSynchronizerNotifier::SetCurrent(nullptr);
}

bool CProgram::StartQml()
{
    Q_ASSERT(IsGuiThread());
    QGuiApplication::setWindowIcon(QIcon(QStringLiteral(":/Images/Zadeve.svg")));
    RegisterQmlTypes();
    m_engine = std::make_unique<QQmlEngine>();
    m_engine->addImportPath(QStringLiteral("qrc:/QML"));
    connect(m_engine.get(), &QQmlEngine::quit, qApp, &QCoreApplication::quit);
    m_engine->rootContext()->setContextProperty(QStringLiteral("appData"), &m_hub);
    m_engine->addImageProvider(QStringLiteral("StudentPhoto"), new CStudentPhotoProvider(m_hub.GetSyncHost()));
    m_mainWindow = std::make_unique<CMainWindow>(m_hub, *m_engine);
    if (m_mainWindow->HasWindow())
        m_look = std::make_unique<CProgramLook>(m_hub, *m_mainWindow->GetWindow());
    m_printer = std::make_unique<CProgramPrinter>(m_hub, *m_mainWindow);
    m_mainWindow->Show();
    return m_mainWindow->HasWindow();
}

void CProgram::SignInAndLoad()
{
    const bool hasStoredLogin = m_hub.GetAppLogin().ReadStoredLogin();
    if (hasStoredLogin || m_hub.LoginLoop())
        m_hub.LoadData(hasStoredLogin);
}

void CProgram::ApplyScaleFactor(double scaleFactor)
{
    m_hub.GetProperties().TryScaleFactor(scaleFactor);
    // Loading the database brings back the stored factor, so the switch is applied again after the first load.
    const auto connection = std::make_shared<QMetaObject::Connection>();
    *connection = connect(&m_hub, &CAppData::UserDataReadyChanged, this, [this, connection, scaleFactor](bool ready) {
        if (!ready)
            return;
        m_hub.GetProperties().TryScaleFactor(scaleFactor);
        m_hub.GetProperties().StoreScaleFactor();
        disconnect(*connection);
    });
}
