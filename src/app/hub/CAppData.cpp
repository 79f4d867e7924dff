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
#include "base/core/IsGuiThread.h"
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

#include <QCoreApplication>
#include <QStandardPaths>
#include <QThread>

using namespace Zadeve;

namespace {

CAppData* instance = nullptr;

QDateTime DateTimeFromDate(const QDate& date)
{
    return date.startOfDay();
}

} // namespace

// ---- the object

CAppData::CAppData(CAppParts& parts)
    : CAppStore(parts.CreateLogin(*this), std::make_unique<CProperty>()),
      m_syncBridge(std::make_unique<CSyncBridge>(*this, m_state, m_messages)),
      m_webService(parts.CreateWebService(*m_syncBridge)), m_localStore(std::make_unique<CLocalStore>()),
      m_translationLoader(std::make_unique<CTranslationLoader>(QStringLiteral("Zadeve"))),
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
    // The connection is direct because worker B handles no events during the download that has to end.
    if (CZadeveUpdater* updater = m_webService->GetUpdater())
        connect(this, &CAppData::StatusChanged, updater, &CZadeveUpdater::OnStatusChanged, Qt::DirectConnection);
    m_takeoverTimer.setSingleShot(true);
    m_takeoverTimer.callOnTimeout(this, &CAppData::TakeOverInAPause);
    RenewIdentity();
    m_threads = std::make_unique<CHubThreads>(*this, m_state, m_messages, *m_webService);
}

CAppData::~CAppData()
{
    PrepareForClose(false);
    DropAllData();
    if (instance == this)
        instance = nullptr;
}

void CAppData::CreateInstance(CAppParts& parts)
{
    if (!instance)
        instance = new CAppData(parts);
}

void CAppData::DestroyInstance()
{
    delete instance;
}
CAppData* CAppData::GetInstance()
{
    return instance;
}
CSyncHost& CAppData::GetSyncHost()
{
    return *m_syncBridge;
}
CAppDataWorkerDo& CAppData::GetWorkerDo()
{
    return m_threads->GetWorkerDo();
}

void CAppData::RenewIdentity()
{
    Q_ASSERT(IsGuiThread());
    const CShowedUser& shown = *GetShowedUser();
    m_state.SetIdentity({GetAppLogin().GetLoginData(), {shown.type, shown.id, shown.secondID, shown.GetName()}});
}

QString CAppData::GetUserDataPath(int schoolID)
{
    return QStringLiteral("%1/%2")
        .arg(QStandardPaths::writableLocation(QStandardPaths::AppLocalDataLocation))
        .arg(schoolID);
}

QString CAppData::GetCommonDataPath(int schoolID)
{
    const QString shared = QStringList{GetKnownFolderPath(CKnownFolder::ProgramData),
        QCoreApplication::organizationName(), QCoreApplication::applicationName(), QString::number(schoolID)}
                               .join('/');
    if (MakeSharedFolder(shared) && IsOwnSharedFolder(shared))
        return shared;
    // This is a subfolder because the user may keep a report catalogue of the same name in the folder itself.
    const QString own = GetUserDataPath(schoolID) + QStringLiteral("/SchoolFiles");
    if (!MakePrivateFolder(own))
        qWarning("The folder for the school's reports can't be made");
    return own;
}

int CAppData::GetUploadInterval() const
{
    return GetProperties().UploadInterval();
}
int CAppData::GetDownloadInterval() const
{
    return GetProperties().DownloadInterval();
}

// ---- properties and what the screens ask

QString CAppData::GetCurrentLanguage() const
{
    return QCoreApplication::translate("Language", "LanguageName");
}
QString CAppData::GetShowedUsername()
{
    return GetShowedUser()->GetName();
}
QString CAppData::GetAccount() const
{
    const CLoginData login = m_state.GetIdentity().login;
    return QStringLiteral("%1/%2/%3").arg(login.schoolID).arg(login.userType).arg(login.userID);
}
CWebSynchronizerNotifier* CAppData::GetDownloadNotifier() const
{
    return CWebSynchronizerNotifier::GetCurrent();
}
CZadeveUpdater* CAppData::GetZadeveUpdater() const
{
    return m_webService->GetUpdater();
}

QQmlListProperty<CStudent> CAppData::GetOwnStudents()
{
    using List = QQmlListProperty<CStudent>;
    static const auto read = [](List* list) -> const QList<CStudent*>& {
        return static_cast<CAppData*>(list->object)->GetOwnUserData().GetLinkedStudents();
    };
    return {this, nullptr, [](List* list) { return read(list).size(); },
        [](List* list, int index) { return read(list).value(index); }};
}

void CAppData::SetLanguage(const QString& translationFile)
{
    if (!m_translationLoader->LoadTranslation(translationFile, true))
        qWarning("The translation %s can't be read", qUtf8Printable(translationFile));
    Q_EMIT LanguageChanged();
}

CLanguageModel* CAppData::GetLanguageSelectionModel()
{
    return new CLanguageModel(m_languageSelection.get());
}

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

CInfos* CAppData::GetInfos()
{
    return CAppStore::GetInfos();
}
CInfoIterator* CAppData::GetInfoIterator(CInfos* infos)
{
    return new CInfoIterator(infos ? infos : GetInfos());
}
CFilteredInfoIterator* CAppData::GetFilteredInfoIterator(CInfos* infos)
{
    return new CFilteredInfoIterator(infos ? infos : GetInfos());
}
CCoursesForUser* CAppData::GetCourses(const QDate& date)
{
    return GetCurrentUserData()->GetCoursesForUser(DateTimeFromDate(date));
}
CCoursesForUser* CAppData::GetOwnCourses(const QDate& date)
{
    return GetOwnUserData().GetCoursesForUser(DateTimeFromDate(date));
}
CInfoStudentTargetModel* CAppData::createStudentTargetModel(CInfo* info)
{
    return new CInfoStudentTargetModel(info);
}

bool CAppData::MaySeeStudentZadeve() const
{
    constexpr int studentAgendas = 7;
    const CUser& login = *GetAppLogin().GetUser();
    return login.IsUser() || (login.IsTeacher() && (GetProperties().GetSchoolOptions() & studentAgendas) != 0);
}

// Reports read the database, so the user's changes are saved first.
bool CAppData::PrepareToPrint()
{
    return m_printer && IsUserDataReady() && SaveChanges();
}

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

CInfo* CAppData::GetCopyInfo() const
{
    return m_copyInfo;
}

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

void CAppData::removeCopyTarget(CHour* hour)
{
    m_copyTargets.removeAll(hour);
}
bool CAppData::isCopyTarget(CHour* hour) const
{
    return hour && m_copyTargets.contains(hour);
}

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
    // Copies that couldn't be written are still marked as modified. This save tries again, and reports a failure.
    if (SaveChanges())
        GetCurrentUserData()->PlaceMovedInfos();
}

// ---- threads

void CAppData::RunTask(std::unique_ptr<CWorkerTask> task)
{
    // Qt copies a queued call, so the call can't hold a unique_ptr.
    const std::shared_ptr<CWorkerTask> shared = std::move(task);
    m_threads->Post([shared](CAppDataWorker& worker) { worker.Run(*shared); });
}

void CAppData::PostToMainThread(std::unique_ptr<CWorkerTask> task)
{
    const std::shared_ptr<CWorkerTask> shared = std::move(task);
    QMetaObject::invokeMethod(
        this, [this, shared] { DoRunMainThread(*shared); }, Qt::QueuedConnection);
}

bool CAppData::RunOnWorker(const std::function<void()>& work)
{
    return m_threads->RunAndWait([&](CAppDataWorkerDo&) { work(); });
}

SyncTables CAppData::DownloadAgenda(const CUserNoQObject& user, const QDateTime& from)
{
    SyncTables result;
    const auto download = [&](CAppDataWorkerDo& worker) { result = worker.DownloadAgenda(user, from); };
    m_state.GetAwaitedDownloads().Announce();
    m_threads->RunAndWait(download, QEventLoop::AllEvents);
    return result;
}

void CAppData::DisableAutoSynchronise(bool disable)
{
    m_threads->Post([=](CAppDataWorker& worker) { worker.DisableAutoSynchronise(disable); });
}

void CAppData::RequestUpload()
{
    m_threads->Post([](CAppDataWorker& worker) { worker.UploadTables(); });
}

void CAppData::RequestSave()
{
    QMetaObject::invokeMethod(this, &CAppData::SaveInBackground, Qt::QueuedConnection);
}

void CAppData::SaveEditedHour()
{
    const auto saveAndPlace = [this] {
        SaveInBackground();
        if (IsUserDataReady() && !HasUnsavedChanges())
            GetCurrentUserData()->PlaceMovedInfos();
    };
    QMetaObject::invokeMethod(this, saveAndPlace, Qt::QueuedConnection);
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
    Q_ASSERT(IsGuiThread());
    m_isInStep = false;
    m_state.SetStopRequested(false);
    m_threads->Post([=](CAppDataWorker& worker) { worker.LoadData(downloadDelayed); });
}

std::unique_ptr<CLocalStore> CAppData::ExchangeLocalStore(std::unique_ptr<CLocalStore> store)
{
    Q_ASSERT(IsGuiThread());
    store->MakeCurrent();
    return std::exchange(m_localStore, std::move(store));
}

void CAppData::ShowLoadedData()
{
    Q_ASSERT(IsGuiThread());
    if (m_state.IsClosing())
        return;
    LoadModel();
    m_saver.StartTimer();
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
    Q_ASSERT(IsGuiThread());
    if (m_state.SetLoaded())
        Q_EMIT StatusChanged(static_cast<int>(CHubStatus::Loaded));
}

CDay* CAppData::GetDay(const QDate& date)
{
    Q_ASSERT(IsGuiThread());
    if (!date.isValid() || !IsLoggedIn())
        return nullptr;
    const QDateTime start = DateTimeFromDate(date);
    m_state.SetReferenceDate(start);
    // A day that is built from half the data would stay as it is. The screens ask again
    // when the data are ready.
    if (!IsUserDataReady())
        return nullptr;
    EnsureDayLoaded(start);
    if (m_syncBridge->GetFailedTables().IsDue(*GetShowedUser(), start))
        m_threads->Post([](CAppDataWorker& worker) { worker.DownloadFailedTables(); });
    QMetaObject::invokeMethod(this, &CAppData::ApplyPendingTableUpdates, Qt::QueuedConnection);
    return GetCurrentUserData()->GetDay(start);
}

void CAppData::EnsureDayLoaded(const QDateTime& date)
{
    CUserData& userData = *GetCurrentUserData();
    if (userData.HasDataFor(date))
        return;
    // The day can only be built after a reload, which the copying would hold up.
    SetCopyInfo(nullptr);
    userData.ExtendWindowTo(date);
    m_messages.ShowWorkingMessage(tr("Inlezen van gegevens..."));
    m_state.GetAwaitedDownloads().Announce();
    RunTask(std::make_unique<CDownloadData>(*this, date));
}

CValidItemDate CAppData::GetReadRange(const CUserNoQObject& user, const COleDateTime& date) const
{
    return m_webService->GetReadRange(m_localStore->database, user, date);
}

// ---- whose agenda is shown

bool CAppData::ShowStudent(CStudent* student, bool isAskedFor)
{
    Q_ASSERT(IsGuiThread());
    const SaveOccasion occasion = isAskedFor ? SaveOccasion::Command : SaveOccasion::Background;
    if (!student || !MaySeeStudentZadeve() || !m_saver.SaveEverything(occasion))
        return false;
    const int studentID = student->GetID();
    SetUserDataReady(false);
    m_messages.ShowWorkingMessage(tr("Uploaden van gegevens..."));
    SetCopyInfo(nullptr);
    GetShownUserData().Clear(false);
    GetShowedUser()->ShowStudent(studentID);
    m_state.GetAwaitedDownloads().Announce();
    m_threads->Post([=](CAppDataWorker& worker) { worker.ShowStudent(studentID); });
    return true;
}

void CAppData::ShowOwn()
{
    Q_ASSERT(IsGuiThread());
    if (IsShowOwn() || !SaveChanges())
        return;
    SetUserDataReady(false);
    SetCopyInfo(nullptr);
    GetShownUserData().Clear(false);
    // What was edited or downloaded while the student was shown never reached the own objects.
    GetOwnUserData().Clear(true);
    GetShowedUser()->SetIdentity(*GetAppLogin().GetUser());
    SetUserDataReady(true);
}

bool CAppData::DownloadStudent(CStudent* student, int course)
{
    if (!student || !MaySeeStudentZadeve())
        return false;
    const int studentID = student->GetID();
    m_threads->Post([=](CAppDataWorker& worker) { worker.DownloadStudent(studentID, course); });
    return true;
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
    Q_ASSERT(IsGuiThread());
    CMainWindowBase* const window = GetMainWindow();
    if (!window)
        return;
    if (busy)
        window->SetDownloadExternalTestsBusy();
    else
        window->SetDownloadExternalTestsIdle();
}
