#include "app/hub/CAppDataWorkerDo.h"

#include "app/hub/CAppData.h"
#include "app/hub/CLocalStore.h"
#include "app/settings/CProperty.h"
#include "platform/files/PrivateFolder.h"
#include "store/tables/CTableStatusLite.h"
#include "sync/tables/CTableStatus.h"
#include "sync/tables/CWebSynchronizerNotifier.h"

#include <QCoreApplication>
#include <QDir>
#include <QFileInfo>
#include <QThread>
#include <QTimer>

#include <algorithm>

namespace {

// An earlier version of the program kept the database beside the user's folder; this moves it inside.
void TakeOverOldDatabase(const QString& userFolder, int schoolID, const QString& path)
{
    const QString oldPath = QStringLiteral("%1/../Zadeve.%2.lpc").arg(userFolder).arg(schoolID);
    if (!QFileInfo::exists(path) && QFileInfo::exists(oldPath) && !QFile::rename(oldPath, path))
        qWarning("The database %s of an earlier version can't be taken over", qUtf8Printable(oldPath));
}

} // namespace

CAppDataWorkerDo::CAppDataWorkerDo(CAppData& hub, CHubState& state, CUserMessages& messages, CWebService& service)
    : m_hub(hub), m_state(state), m_messages(messages), m_service(service)
{
}

bool CAppDataWorkerDo::LoadData(bool downloadDelayed)
{
    Q_ASSERT(thread() == QThread::currentThread());
    if (m_state.IsClosing())
        return false;
    m_uploads = {};
    m_downloads = {};
    m_toldAgendas.clear();
    m_messages.ShowWorkingMessage(CAppData::tr("Downloaden van gegevens..."));
    if (!OpenDatabase()) {
        ReportNoDatabase();
        return false;
    }
    const bool isDelayed = downloadDelayed && !m_database->IsCreatedNew() && HasTimetable();
    const CSyncIdentity identity = m_state.GetIdentity();
    if (!isDelayed)
        SynchronizeForLoad(identity, true);
    m_messages.ShowWorkingMessage(CAppData::tr("Inlezen van gegevens..."));
    OnMainThread([this] { m_hub.ShowLoadedData(); });
    if (isDelayed)
        RunInBackground([this, identity] { SynchronizeForLoad(identity, false); });
    OnMainThread([this] { m_hub.SetLoaded(); });
    RunInBackground([this] { CheckForUpdate(); });
    return true;
}

bool CAppDataWorkerDo::HasTimetable() const
{
    CTableStatusRow lessons;
    lessons.type = CTableStatusRow::WholeTable;
    lessons.table = TableNumber::CourseSchedule;
    CTableStatusLite(m_database).ReadTableStatus(lessons);
    return !lessons.lastReadDate.IsNull();
}

void CAppDataWorkerDo::RunInBackground(const std::function<void()>& work)
{
    Q_ASSERT(thread() == QThread::currentThread());
    // The delay gives a report time to ask for its next agenda first.
    constexpr int delay = 2000;
    const CAwaitedDownloads& awaited = m_state.GetAwaitedDownloads();
    if (!awaited.MustStop())
        work();
    if (!awaited.MustStop())
        return;
    QTimer::singleShot(delay, this, [this, work, login = m_state.GetIdentity().login] {
        if (login.IsSameLogin(m_state.GetIdentity().login))
            RunInBackground(work);
    });
}

void CAppDataWorkerDo::CheckForUpdate()
{
    if (m_state.MaySynchronize())
        m_service.CheckAndAskInstall();
}

bool CAppDataWorkerDo::OpenDatabase()
{
    CloseDatabase();
    const int schoolID = m_state.GetIdentity().login.schoolID;
    const QString folder = CAppData::GetUserDataPath(schoolID);
    if (!MakePrivateFolder(folder))
        qWarning("The user's folder can't be made");
    const QString path = folder + QStringLiteral("/Zadeve.lpc");
    TakeOverOldDatabase(folder, schoolID, path);

    auto store = std::make_unique<CLocalStore>();
    if (!store->database.Open(path))
        return false;
    m_database = &store->database;
    m_databaseFolder = folder;
    OnMainThread([&] { m_hub.ExchangeLocalStore(std::move(store)); });
    return true;
}

void CAppDataWorkerDo::CloseDatabase()
{
    Q_ASSERT(thread() == QThread::currentThread());
    m_database = nullptr;
    // The GUI thread gets an unopened store in exchange, and the open one is closed here on worker B.
    std::unique_ptr<CLocalStore> store;
    OnMainThread([&] { store = m_hub.ExchangeLocalStore(std::make_unique<CLocalStore>()); });
}

void CAppDataWorkerDo::RemoveUserFolder(const QString& loginFolder)
{
    const QString openFolder = m_database ? m_databaseFolder : QString();
    const QString folder = loginFolder.isEmpty() ? openFolder : loginFolder;
    CloseDatabase();
    // To QDir an empty path is the working folder.
    if (!folder.isEmpty() && !QDir(folder).removeRecursively())
        qWarning("The user's folder %s can't be removed completely", qUtf8Printable(folder));
}

void CAppDataWorkerDo::ReportNoDatabase()
{
    // The failure can come before the window exists, so the window gets five seconds to appear.
    constexpr int attempts = 50;
    for (int i = 0; i < attempts && !m_messages.GetWindow() && !m_state.IsClosing(); ++i)
        QThread::msleep(100);
    m_messages.ExecMessage(CAppData::tr("Zadeve wordt afgesloten wegens fout"),
        CAppData::tr("Databank kan niet worden aangemaakt. De agenda wordt afgesloten."), MessageButton::Ok);
    // A factory reset that the user chose instead of answering ends the program when it is done.
    if (!m_state.IsStopRequested())
        QMetaObject::invokeMethod(qApp, &QCoreApplication::quit);
}

void CAppDataWorkerDo::SynchronizeForLoad(const CSyncIdentity& identity, bool showMessage)
{
    const SyncTables result = SynchronizeTables(identity, m_state.GetReferenceDate(), showMessage, SyncMode::NotRead);
    if (!result.failed.isEmpty() && m_state.MaySynchronize()) {
        m_downloads.SetTold();
        m_hub.ReportFailedDownload(false);
    }
}

SyncTables CAppDataWorkerDo::SynchronizeTables(const QDateTime& referenceDate, bool showMessage, SyncMode mode)
{
    return SynchronizeTables(m_state.GetIdentity(), referenceDate, showMessage, mode);
}

SyncTables CAppDataWorkerDo::SynchronizeTables(const CSyncIdentity& identity, const QDateTime& referenceDate,
    bool showMessage, SyncMode mode)
{
    Q_ASSERT(thread() == QThread::currentThread());
    if (!m_database || !identity.login.IsLoggedIn() || !m_state.MaySynchronize())
        return {};
    if (showMessage) {
        m_messages.ShowWorkingMessage(
            CAppData::tr("%1\nDownloaden van gegevens...").arg(identity.shownUser.displayName), false,
            CWebSynchronizerNotifier::GetCurrent());
    }
    const double dueInterval = m_hub.GetProperties().DownloadIntervalDays();
    const SyncTables result = m_service.Synchronize(*m_database, identity, referenceDate, dueInterval, mode);
    // A week asks for each of its days, and the user shouldn't wait for each in vain.
    if (result.isWithoutConnection && m_state.GetAwaitedDownloads().IsRunning())
        m_state.GetAwaitedDownloads().Cancel();
    if (!result.updated.isEmpty())
        QMetaObject::invokeMethod(&m_hub, [this, updated = result.updated] { m_hub.AddUpdatedTables(updated); });
    return result;
}

void CAppDataWorkerDo::UploadTables()
{
    if (!m_database || !m_state.MaySynchronize())
        return;
    bool mustWait = false;
    OnMainThread([&] {
        m_hub.SaveInBackground();
        mustWait = m_hub.IsChoosingTargets();
    });
    if (mustWait)
        return;
    RunInBackground([this] {
        const SyncResult result = DoUploadTables(false);
        // When there was nothing to send, nobody has asked the web service.
        if (result == SyncResult::NotDone || IsStopped())
            return;
        m_uploads.Note(result == SyncResult::Failed);
        if (m_uploads.IsNews()) {
            m_uploads.SetTold();
            m_hub.ReportFailedUpload();
        }
    });
}

void CAppDataWorkerDo::DownloadTables()
{
    RunInBackground([this, identity = m_state.GetIdentity()] {
        const SyncTables result = SynchronizeTables(identity, m_state.GetReferenceDate(), false, SyncMode::Everything);
        if (IsStopped())
            return;
        m_downloads.Note(!result.failed.isEmpty());
        // Whoever knows that nothing can be sent isn't surprised that nothing comes.
        if (m_downloads.IsNews() && !m_uploads.IsTold()) {
            m_downloads.SetTold();
            m_hub.ReportFailedDownload(false);
        }
    });
}

void CAppDataWorkerDo::ForgiveFailures()
{
    m_uploads.Forgive();
    m_downloads.Forgive();
}

bool CAppDataWorkerDo::IsStopped() const
{
    return !m_state.MaySynchronize() || m_state.GetAwaitedDownloads().MustStop();
}

void CAppDataWorkerDo::DownloadFailedTables()
{
    RunInBackground([this] {
        // The screens ask for this with each day that they show, so an earlier call may have done the work.
        const QDateTime date = m_state.GetReferenceDate();
        if (m_hub.GetSyncHost().GetFailedTables().IsDue(m_state.GetIdentity().shownUser.GetUser(), date))
            SynchronizeTables(date, false, SyncMode::Failed);
    });
}

SyncResult CAppDataWorkerDo::DoUploadTables(bool isAwaited)
{
    Q_ASSERT(thread() == QThread::currentThread());
    const CLoginData login = m_state.GetIdentity().login;
    if (!m_database || !login.IsLoggedIn() || !(isAwaited || m_state.MaySynchronize()))
        return SyncResult::NotDone;
    return m_service.Upload(*m_database, login, isAwaited);
}

void CAppDataWorkerDo::ShowStudent(int studentID)
{
    // A user who has already gone on to the next student doesn't wait for this one's download.
    const auto isShown = [&] {
        const CShownUserData shown = m_state.GetIdentity().shownUser;
        return shown.userType == Zadeve::UserType::Student && shown.userID == studentID;
    };
    m_state.GetAwaitedDownloads().Run([&] {
        // Rows that couldn't be sent stay marked, and the next upload sends them.
        if (isShown())
            static_cast<void>(DoUploadTables(false));
        if (isShown())
            SynchronizeTables(m_state.GetReferenceDate(), true, SyncMode::NotRead);
    });
    TellIfUnread(m_state.GetReferenceDate());
    m_hub.SetUserDataReady(true);
}

void CAppDataWorkerDo::DownloadStudent(int studentID, int course)
{
    const Zadeve::CUserNoQObject student{Zadeve::UserType::Student, studentID, Zadeve::NoID};
    const Zadeve::CUserNoQObject classAgenda{Zadeve::UserType::Course, course, Zadeve::NoID};
    RunInBackground([=] {
        const QDateTime date = m_state.GetReferenceDate();
        m_state.GetAwaitedDownloads().RunImpatiently([&] { SynchronizeUser(student, date); });
        if (classAgenda.IsNull())
            TellIfUnread(date);
        else
            TellIfUnread(student, date, classAgenda);
    });
}

void CAppDataWorkerDo::DownloadDay(const QDateTime& date)
{
    m_state.GetAwaitedDownloads().Run([&] { SynchronizeTables(date, true, SyncMode::Due); });
    TellIfUnread(date);
}

void CAppDataWorkerDo::TellIfUnread(const QDateTime& date)
{
    const Zadeve::CUserNoQObject shown = m_state.GetIdentity().shownUser.GetUser();
    TellIfUnread(shown, date, shown);
}

void CAppDataWorkerDo::TellIfUnread(const Zadeve::CUserNoQObject& user, const QDateTime& date,
    const Zadeve::CUserNoQObject& agenda)
{
    const std::pair shown(agenda, SchoolYearStart(date));
    const bool isTold = std::find(m_toldAgendas.begin(), m_toldAgendas.end(), shown) != m_toldAgendas.end();
    if (isTold || !m_hub.GetSyncHost().GetFailedTables().LacksAgenda(user, date))
        return;
    m_toldAgendas.push_back(shown);
    m_downloads.SetTold();
    m_hub.ReportFailedDownload(false);
}

SyncTables CAppDataWorkerDo::DownloadAgenda(const Zadeve::CUserNoQObject& user, const QDateTime& from)
{
    SyncTables result;
    m_state.GetAwaitedDownloads().Run([&] { result = SynchronizeUser(user, from); });
    return result;
}

SyncTables CAppDataWorkerDo::SynchronizeUser(const Zadeve::CUserNoQObject& user, const QDateTime& from)
{
    CSyncIdentity identity = m_state.GetIdentity();
    identity.shownUser = {user.type, user.id, user.secondID, {}};
    return SynchronizeTables(identity, from, false, SyncMode::Due);
}

bool CAppDataWorkerDo::ClearTables()
{
    Q_ASSERT(thread() == QThread::currentThread());
    return m_database && CTableStatusLite(m_database).ClearAllLocalTables();
}

void CAppDataWorkerDo::OnMainThread(const std::function<void()>& call)
{
    Q_ASSERT(thread() == QThread::currentThread());
    QMetaObject::invokeMethod(&m_hub, call, Qt::BlockingQueuedConnection);
}
