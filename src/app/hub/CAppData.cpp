#include "app/hub/CAppData.h"

#include "app/hub/CAgendaPrinter.h"
#include "app/hub/CAppParts.h"
#include "app/hub/CDownloadData.h"
#include "app/hub/CHubThreads.h"
#include "app/hub/CLocalStore.h"
#include "app/hub/CLoginBase.h"
#include "app/hub/CLogoutTask.h"
#include "app/hub/CSyncBridge.h"
#include "app/settings/CLanguageModel.h"
#include "app/settings/CLanguageSelection.h"
#include "app/settings/CProperty.h"
#include "app/settings/CTranslationLoader.h"
#include "base/system/KnownFolders.h"
#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/course/CCoursesForUser.h"
#include "model/info/CFilteredInfoIterator.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoStudentTargetModel.h"
#include "model/people/CShowedUser.h"
#include "model/people/CStudent.h"
#include "platform/files/PrivateFolder.h"
#include "platform/folders/SharedFolders.h"
#include "sync/tables/CWebSynchronizerNotifier.h"
#include "sync/update/CZadeveUpdater.h"

#include <QCloseEvent>
#include <QCoreApplication>
#include <QDir>
#include <QSettings>
#include <QStandardPaths>
#include <QThread>

using namespace Zadeve;

namespace {

CAppData* instance = nullptr;

QDateTime DateTimeFromDate(const QDate& date) { return date.startOfDay(); }

} // namespace

// ---- the object

CAppData::CAppData(CAppParts& parts)
    : CAppStore(parts.CreateLogin(*this), std::make_unique<CProperty>()),
      m_syncBridge(std::make_unique<CSyncBridge>(*this, m_state, m_messages)), m_webService(parts.CreateWebService(*m_syncBridge)),
      m_localStore(std::make_unique<CLocalStore>()), m_translationLoader(std::make_unique<CTranslationLoader>(QStringLiteral("Zadeve"))),
      m_languageSelection(std::make_unique<CLanguageSelection>())
{
    CZadeveData::SetCurrent(this);
    CAgendaHost::SetCurrent(&m_agendaBridge);
    m_localStore->MakeCurrent();
    connect(this, &CAppData::UserDataReadyChanged, &m_agendaBridge, &CAgendaHost::UserDataReadyChanged);
    connect(GetLogin(), &CLogin::Modified, this, &CAppData::RenewIdentity);
    connect(GetShowedUser(), &CUser::TypeChanged, this, &CAppData::RenewIdentity);
    connect(m_languageSelection.get(), &CLanguageSelection::Selected, this, &CAppData::SetLanguage);
    connect(this, &CAppData::LanguageChanged, m_languageSelection.get(), &CLanguageSelection::LanguageChanged);
    // At once, on whatever thread: a download has to end.
    if (CZadeveUpdater* updater = m_webService->GetUpdater())
        connect(this, &CAppData::StatusChanged, updater, &CZadeveUpdater::OnStatusChanged, Qt::DirectConnection);
    RenewIdentity();
    m_threads = std::make_unique<CHubThreads>(*this, m_state, m_messages, *m_webService);
}

CAppData::~CAppData()
{
    PrepareForClose(false);
    SetCopyInfo(nullptr);
    DropEverything(false);
    if (instance == this)
        instance = nullptr;
}

void CAppData::CreateInstance(CAppParts& parts)
{
    if (!instance)
        instance = new CAppData(parts);
}

void CAppData::DestroyInstance() { delete instance; }
CAppData* CAppData::GetInstance() { return instance; }
CSyncHost& CAppData::GetSyncHost() { return *m_syncBridge; }
CAppDataWorkerDo& CAppData::GetWorkerDo() { return m_threads->GetWorkerDo(); }

void CAppData::RenewIdentity()
{
    const CShowedUser& shown = *GetShowedUser();
    m_state.SetIdentity({GetAppLogin().GetLoginData(), {shown.type, shown.id, shown.secondID, shown.GetName()}});
}

QString CAppData::GetUserDataPath(int schoolID)
{
    return QStringLiteral("%1/%2").arg(QStandardPaths::writableLocation(QStandardPaths::AppLocalDataLocation)).arg(schoolID);
}

QString CAppData::GetCommonDataPath(int schoolID)
{
    const QString shared = QStringList{GetKnownFolderPath(CKnownFolder::ProgramData),
        QCoreApplication::organizationName(), QCoreApplication::applicationName(), QString::number(schoolID)}.join('/');
    if (MakeSharedFolder(shared) && IsOwnSharedFolder(shared))
        return shared;
    // Not the user's folder itself, where the user may keep a catalogue of the same name.
    const QString own = GetUserDataPath(schoolID) + QStringLiteral("/SchoolFiles");
    if (!MakePrivateFolder(own))
        qWarning("The folder for the school's reports can't be made");
    return own;
}

int CAppData::GetUploadInterval() const { return GetProperties().UploadInterval(); }
int CAppData::GetDownloadInterval() const { return GetProperties().DownloadInterval(); }

// ---- properties and what the screens ask

QString CAppData::GetCurrentLanguage() const { return QCoreApplication::translate("Language", "LanguageName"); }
QString CAppData::GetShowedUsername() { return GetShowedUser()->GetName(); }
CWebSynchronizerNotifier* CAppData::GetDownloadNotifier() const { return CWebSynchronizerNotifier::GetCurrent(); }
CZadeveUpdater* CAppData::GetZadeveUpdater() const { return m_webService->GetUpdater(); }

QQmlListProperty<CStudent> CAppData::GetOwnStudents()
{
    using List = QQmlListProperty<CStudent>;
    static const auto read = [](List* list) -> const QList<CStudent*>& {
        return static_cast<CAppData*>(list->object)->GetOwnUserData().GetLinkedStudents();
    };
    return {this, nullptr, [](List* list) { return read(list).size(); }, [](List* list, int index) { return read(list).value(index); }};
}

void CAppData::SetLanguage(const QString& translationFile)
{
    m_translationLoader->LoadTranslation(translationFile, true);
    Q_EMIT LanguageChanged();
}

CLanguageModel* CAppData::GetLanguageSelectionModel() { return new CLanguageModel(m_languageSelection.get()); }

void CAppData::UpdateWeekInfos(const QDate& date)
{
    constexpr int lastSchoolDay = 4;
    if (date.isValid())
        GetCurrentUserData()->ReloadDays(date, date.addDays(lastSchoolDay));
}

void CAppData::UpdateInfos(const QDate& date)
{
    if (date.isValid())
        GetCurrentUserData()->ReloadDay(DateTimeFromDate(date));
}

CInfos* CAppData::GetInfos() { return CAppStore::GetInfos(); }
CInfoIterator* CAppData::GetInfoIterator(CInfos* infos) { return new CInfoIterator(infos ? infos : GetInfos()); }
CFilteredInfoIterator* CAppData::GetFilteredInfoIterator(CInfos* infos) { return new CFilteredInfoIterator(infos ? infos : GetInfos()); }
CCoursesForUser* CAppData::GetCourses(const QDate& date) { return GetCurrentUserData()->GetCoursesForUser(DateTimeFromDate(date)); }
CCoursesForUser* CAppData::GetOwnCourses(const QDate& date) { return GetOwnUserData().GetCoursesForUser(DateTimeFromDate(date)); }
CInfoStudentTargetModel* CAppData::createStudentTargetModel(CInfo* info) { return new CInfoStudentTargetModel(info); }

bool CAppData::MaySeeStudentZadeve() const
{
    constexpr int studentAgendas = 7;
    const CUser& login = *GetAppLogin().GetUser();
    return login.IsUser() || (login.IsTeacher() && (GetProperties().GetSchoolOptions() & studentAgendas) != 0);
}

// Reports read the local store.
bool CAppData::PrepareToPrint() { return m_printer && IsUserDataReady() && SaveChanges(); }

void CAppData::ClosePrinter()
{
    if (m_printer)
        m_printer->Close();
}

void CAppData::Print()
{
    if (PrepareToPrint())
        m_printer->Print(GetShowedUser());
}

void CAppData::PrintPreview()
{
    if (PrepareToPrint())
        m_printer->PrintPreview(GetShowedUser());
}

void CAppData::PrintPDF()
{
    if (PrepareToPrint())
        m_printer->PrintPDF(GetShowedUser());
}

// ---- copying an info to other hours

CInfo* CAppData::GetCopyInfo() const { return m_copyInfo; }

void CAppData::SetCopyInfo(CInfo* info)
{
    if (m_copyInfo == info)
        return;
    m_copyInfo = info;
    m_copyTargets.clear();
    Q_EMIT CopyInfoChanged();
}

void CAppData::addCopyTarget(CHour* hour)
{
    if (hour && !isCopyTarget(hour))
        m_copyTargets.append(hour);
}

void CAppData::removeCopyTarget(CHour* hour) { m_copyTargets.removeAll(hour); }
bool CAppData::isCopyTarget(CHour* hour) const { return hour && m_copyTargets.contains(hour); }

void CAppData::copy()
{
    QList<CHour*> targets;
    for (const QPointer<CHour>& target : qAsConst(m_copyTargets)) {
        if (target)
            targets.append(target);
    }
    if (m_copyInfo)
        CopyInfoToTargets(m_copyInfo, targets);
    SetCopyInfo(nullptr);
}

// ---- threads

void CAppData::RunTask(std::unique_ptr<CWorkerTask> task)
{
    // Calls are copied on their way.
    const std::shared_ptr<CWorkerTask> shared = std::move(task);
    m_threads->Post([shared](CAppDataWorker& worker) { worker.Run(*shared); });
}

void CAppData::PostToMainThread(std::unique_ptr<CWorkerTask> task)
{
    const std::shared_ptr<CWorkerTask> shared = std::move(task);
    QMetaObject::invokeMethod(this, [this, shared] { DoRunMainThread(*shared); }, Qt::QueuedConnection);
}

bool CAppData::RunOnWorker(const std::function<void()>& work)
{
    return m_threads->RunAndWait([&](CAppDataWorkerDo&) { work(); });
}

void CAppData::DisableAutoSynchronise(bool disable)
{
    m_threads->Post([=](CAppDataWorker& worker) { worker.DisableAutoSynchronise(disable); });
}

void CAppData::RequestUpload()
{
    m_threads->Post([](CAppDataWorker& worker) { worker.UploadTables(); });
}

void CAppData::SetUserDataReady(bool ready)
{
    if (thread() != QThread::currentThread()) {
        QMetaObject::invokeMethod(this, [=] { SetUserDataReady(ready); });
        return;
    }
    m_busyCount += ready ? -1 : 1;
    if (m_busyCount == (ready ? 0 : 1))
        Q_EMIT UserDataReadyChanged(ready);
    if (IsUserDataReady() && m_refusedLogin)
        PostToMainThread(std::make_unique<CLogoutTask>(*this, *std::exchange(m_refusedLogin, std::nullopt)));
}

// ---- loading

void CAppData::LoadData(bool downloadDelayed)
{
    m_isInStep = false;
    m_state.SetStopRequested(false);
    m_threads->Post([=](CAppDataWorker& worker) { worker.LoadData(downloadDelayed); });
}

std::unique_ptr<CLocalStore> CAppData::ExchangeLocalStore(std::unique_ptr<CLocalStore> store)
{
    store->MakeCurrent();
    return std::exchange(m_localStore, std::move(store));
}

void CAppData::ShowLoadedData()
{
    if (m_state.IsClosing())
        return;
    LoadModel();
    SetUserDataReady(true);
}

void CAppData::LoadModel()
{
    BuildModel();
    m_pendingTables.clear();
    RenewIdentity();
    if (CMainWindowBase* window = GetMainWindow())
        window->UpdateMenus();
}

void CAppData::SetLoaded()
{
    if (m_state.SetLoaded())
        Q_EMIT StatusChanged(static_cast<int>(CHubStatus::Loaded));
}

void CAppData::AddUpdatedTables(const QList<TableNumber>& tables)
{
    m_pendingTables += tables;
    Q_EMIT m_agendaBridge.TablesUpdated(tables);
    if (tables.contains(TableNumber::Info) && IsUserDataReady())
        Q_EMIT NewInfosAvailable();
}

CDay* CAppData::GetDay(const QDate& date)
{
    if (!date.isValid() || !IsLoggedIn())
        return nullptr;
    const QDateTime start = DateTimeFromDate(date);
    m_state.SetReferenceDate(start);
    // A day that is built from half the data would stay as it is. The screens ask again
    // when the data are ready.
    if (!IsUserDataReady())
        return nullptr;
    EnsureDayLoaded(start);
    QMetaObject::invokeMethod(this, &CAppData::ApplyPendingTableUpdates, Qt::QueuedConnection);
    return GetCurrentUserData()->GetDay(start);
}

void CAppData::EnsureDayLoaded(const QDateTime& date)
{
    CUserData& userData = *GetCurrentUserData();
    if (userData.HasDataFor(date))
        return;
    userData.ExtendWindowTo(date);
    m_messages.ShowWorkingMessage(tr("Inlezen van gegevens..."));
    RunTask(std::make_unique<CDownloadData>(*this, date));
}

CValidItemDate CAppData::GetReadRange(const CUserNoQObject& user, const COleDateTime& date) const
{
    return m_webService->GetReadRange(m_localStore->database, user, date);
}

void CAppData::ApplyPendingTableUpdates()
{
    const bool isOwn = IsShowOwn();
    const bool hasInfos = m_pendingTables.contains(TableNumber::Info);
    // The others wait until the own agenda is shown again.
    const bool hasOthers = isOwn && m_pendingTables.size() > m_pendingTables.count(TableNumber::Info);
    if (!(hasInfos || hasOthers) || !IsUserDataReady() || m_state.IsClosing() || !SaveChanges())
        return;
    SetUserDataReady(false);
    SetCopyInfo(nullptr);
    m_pendingTables.removeAll(TableNumber::Info);
    if (hasOthers) {
        DropEverything(true);
        LoadModel();
    } else if (isOwn) {
        DropUserData(true);
    } else {
        GetShownUserData().Clear(true);
    }
    SetUserDataReady(true);
}

// ---- whose agenda is shown

bool CAppData::ShowStudent(CStudent* student)
{
    if (!student || !MaySeeStudentZadeve() || !SaveChanges())
        return false;
    const int studentID = student->GetID();
    SetUserDataReady(false);
    m_messages.ShowWorkingMessage(tr("Uploaden van gegevens..."));
    SetCopyInfo(nullptr);
    GetShownUserData().Clear(false);
    GetShowedUser()->ShowStudent(studentID);
    m_threads->Post([=](CAppDataWorker& worker) { worker.ShowStudent(studentID); });
    return true;
}

void CAppData::ShowOwn()
{
    if (IsShowOwn() || !SaveChanges())
        return;
    SetUserDataReady(false);
    SetCopyInfo(nullptr);
    GetShownUserData().Clear(false);
    GetShowedUser()->SetIdentity(*GetAppLogin().GetUser());
    SetUserDataReady(true);
}

bool CAppData::DownloadStudent(CStudent* student)
{
    if (!student || !MaySeeStudentZadeve())
        return false;
    const int studentID = student->GetID();
    m_threads->Post([=](CAppDataWorker& worker) { worker.DownloadStudent(studentID); });
    return true;
}

// ---- saving and sending

bool CAppData::SaveChanges(bool showMessage)
{
    if (!IsLoggedIn())
        return true;
    if (showMessage)
        m_messages.ShowWorkingMessage(tr("Uploaden van gegevens..."));
    if (CMainWindowBase* window = GetMainWindow())
        window->EndEditing();
    return SaveModified(Saving::Everything);
}

SyncResult CAppData::FinishWorker(bool upload)
{
    SyncResult result = SyncResult::NotDone;
    m_threads->RunAndWait([&](CAppDataWorkerDo& worker) {
        if (upload)
            result = worker.DoUploadTables(true);
    });
    return result;
}

void CAppData::ReportUpload(SyncResult result)
{
    m_messages.CloseWorkingMessage();
    if (result == SyncResult::Success)
        m_messages.ExecMessage(tr("Gegevens succesvol upgeload."), {}, MessageButton::Ok);
    else if (result == SyncResult::Failed)
        m_messages.ExecMessage(tr("Uploaden van gegevens is mislukt."), {}, MessageButton::Ok);
}

void CAppData::PrepareForClose(bool showMessages)
{
    if (!m_state.SetClosing())
        return;
    Q_EMIT StatusChanged(static_cast<int>(CHubStatus::Closing));
    ClosePrinter();
    m_messages.CancelQuestions();
    const bool isSaved = SaveChanges(showMessages);
    const SyncResult result = FinishWorker(true);
    if (showMessages)
        ReportUpload(isSaved ? result : SyncResult::Failed);
    m_threads->End();
}

bool CAppData::Close()
{
    QCloseEvent event;
    QCoreApplication::sendEvent(QCoreApplication::instance(), &event);
    return event.isAccepted();
}

// ---- steps that need the store for themselves

bool CAppData::BeginStep(const QString& workingMessage)
{
    if (m_isInStep || m_state.IsClosing())
        return false;
    m_isInStep = true;
    m_state.SetStopRequested(true);
    ClosePrinter();
    // The worker may wait for an answer that the user can't give any more.
    m_messages.CancelQuestions();
    m_messages.ShowWorkingMessage(workingMessage);
    return true;
}

void CAppData::GiveUpStep()
{
    m_isInStep = false;
    m_state.SetStopRequested(false);
    SetUserDataReady(true);
}

bool CAppData::LoginLoop()
{
    if (!GetAppLogin().Login(true)) {
        QCoreApplication::quit();
        return false;
    }
    if (CMainWindowBase* window = GetMainWindow())
        window->UpdateMenus();
    return true;
}

void CAppData::SwitchLogin() { ChangeLogin(true); }

void CAppData::EndRefusedLogin(const CLoginData& refused)
{
    if (!refused.IsSameLogin(GetAppLogin().GetLoginData()))
        return;
    if (IsUserDataReady())
        ChangeLogin(false);
    else
        m_refusedLogin = refused;
}

void CAppData::ChangeLogin(bool upload)
{
    if (!BeginStep(tr("Uploaden van gegevens...")))
        return;
    const bool isSaved = SaveChanges();
    SetUserDataReady(false);
    // The web service refuses what a refused login sends.
    const SyncResult result = FinishWorker(upload);
    ReportUpload(isSaved ? result : SyncResult::Failed);
    if (m_state.IsClosing())
        return;
    if (!isSaved) {
        GiveUpStep();
        return;
    }
    SetCopyInfo(nullptr);
    DropEverything(false);
    GetAppLogin().Logout();
    // From here on the user can also reset the program.
    m_isInStep = false;
    if (LoginLoop())
        LoadData(false);
}

void CAppData::ReDownloadTables()
{
    if (!BeginStep(tr("Herstellen van webdata...")))
        return;
    const bool isSaved = SaveChanges();
    SetUserDataReady(false);
    const bool isSent = FinishWorker(true) != SyncResult::Failed;
    if (m_state.IsClosing())
        return;
    if (!isSaved || !isSent) {
        ReportUpload(SyncResult::Failed);
        GiveUpStep();
        return;
    }
    SetCopyInfo(nullptr);
    DropEverything(false);
    m_threads->RunAndWait([](CAppDataWorkerDo& worker) { worker.ClearTables(); });
    LoadData(false);
}

void CAppData::FactoryReset()
{
    if (!BeginStep(tr("Terugzetten naar fabrieksinstellingen...\nGelieve jouw agenda achteraf zelf terug op te starten.")))
        return;
    const QString folder = GetUserDataPath();
    SaveChanges();
    SetUserDataReady(false);
    FinishWorker(true);
    if (m_state.IsClosing())
        return;
    SetCopyInfo(nullptr);
    DropEverything(false);
    GetAppLogin().Logout();
    m_threads->RunAndWait([&](CAppDataWorkerDo& worker) {
        worker.CloseDatabase();
        QDir(folder).removeRecursively();
    });
    QSettings().clear();
    Close();
}

// ---- external assignments

void CAppData::downloadExternalTests()
{
    const CUser& login = *GetAppLogin().GetUser();
    if (!login.IsTeacher())
        return;
    SetExternalTestsBusy(true);
    RunTask(m_webService->CreateDownloadExternalTests(login.GetKwotelID()));
}

void CAppData::SetExternalTestsBusy(bool busy)
{
    CMainWindowBase* const window = GetMainWindow();
    if (!window)
        return;
    if (busy)
        window->SetDownloadExternalTestsBusy();
    else
        window->SetDownloadExternalTestsIdle();
}
