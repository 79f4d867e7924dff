#include "app/hub/support/HubFixture.h"

#include "model/info/CInfo.h"
#include "model/info/CInfos.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "store/tables/CTableStatusLite.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QDir>
#include <QFileInfo>
#include <QTest>
#include <QThread>

using namespace Zadeve;

void FakeLogin::SignIn(int schoolID, int userType)
{
    schoolname = QString::number(schoolID);
    SetUser({userType, HubFixture::TeacherID, NoID}, schoolID);
}

bool FakeLogin::Login(bool)
{
    if (whileAsking)
        whileAsking();
    if (nextSchoolID == 0)
        return false;
    SignIn(nextSchoolID);
    return true;
}

void FakeLogin::Logout()
{
    schoolname.clear();
    CLogin::Logout();
}

CLoginData FakeLogin::GetLoginData() const
{
    CLoginData data;
    data.schoolname = schoolname;
    data.userType = GetUser()->type;
    data.userID = GetUser()->id;
    data.schoolID = GetSchoolID();
    return data;
}

std::unique_ptr<CWorkerTask> FakeService::CreateDownloadExternalTests(int teacherID)
{
    class Task : public CWorkerTask
    {
    public:
        Task(FakeService& owner, int id) : m_owner(owner), m_id(id) {}
        void Run() override
        {
            m_owner.m_log.Add(QStringLiteral("tests %1").arg(m_id));
            m_owner.host.DownloadTables();
            m_owner.host.SetExternalTestsBusy(false);
        }

    private:
        FakeService& m_owner;
        const int m_id;
    };
    return std::make_unique<Task>(*this, teacherID);
}

SyncTables FakeService::Synchronize(CZadeveSqLiteDB& database, const CSyncIdentity& identity, const QDateTime&, double,
    SyncMode mode)
{
    m_log.Add(QStringLiteral("sync %1 mode %2 user %3")
                  .arg(identity.login.schoolname)
                  .arg(static_cast<int>(mode))
                  .arg(identity.shownUser.userID));
    const SyncTables result = synchronize ? synchronize(database) : SyncTables();
    if (result.failed.isEmpty() && !host.MustStop())
        static_cast<void>(HubFixture::NoteDownload(database));
    return result;
}

SyncResult FakeService::Upload(CZadeveSqLiteDB& database, const CLoginData& login, bool)
{
    m_log.Add("upload " + login.schoolname);
    return upload ? upload(database) : SyncResult::NotDone;
}

void FakeService::WaitForStop() const
{
    while (!host.IsClosing() && !host.IsStopRequested())
        QThread::msleep(1);
}

HubFixture::HubFixture(Folders folders)
{
    QCoreApplication::setOrganizationName("Zenta");
    QCoreApplication::setApplicationName("ZadeveHubTest");
    if (folders == Folders::Emptied)
        QDir(QFileInfo(CAppData::GetUserDataPath(SchoolID)).path()).removeRecursively();
    hub = std::make_unique<CAppData>(*this);
    hub->SetMainWindow(&window);
    QObject::connect(hub.get(), &CAppData::UserDataReadyChanged,
        [this](bool ready) { log.Add(ready ? "ready" : "not ready"); });
    QObject::connect(hub.get(), &CAppData::StatusChanged,
        [this](int status) { log.Add(QStringLiteral("status %1").arg(status)); });
    QObject::connect(hub.get(), &CAppData::NewInfosAvailable, [this] { log.Add("new infos"); });
}

HubFixture::~HubFixture() = default;

std::unique_ptr<CLoginBase> HubFixture::CreateLogin(CAppData&)
{
    auto created = std::make_unique<FakeLogin>();
    login = created.get();
    return created;
}

std::unique_ptr<CWebService> HubFixture::CreateWebService(CSyncHost& host)
{
    auto created = std::make_unique<FakeService>(host, log);
    service = created.get();
    return created;
}

bool HubFixture::Load(bool downloadDelayed)
{
    login->SignIn(SchoolID);
    hub->LoadData(downloadDelayed);
    return QTest::qWaitFor([this] { return log.Count("check") > 0; }, 10000);
}

CInfo* HubFixture::TypeInfo(const QString& text)
{
    CInfo* const info = hub->GetInfos()->Insert(CreateInfo());
    info->SetText(text);
    return info;
}

QString HubFixture::DatabasePath(int schoolID)
{
    return CAppData::GetUserDataPath(schoolID) + "/Zadeve.lpc";
}

bool HubFixture::NoteDownload(CZadeveSqLiteDB& database)
{
    CTableStatusRow lessons;
    lessons.type = CTableStatusRow::WholeTable;
    lessons.table = TableNumber::CourseSchedule;
    lessons.lastReadDate = COleDateTime::Now();
    return CTableStatusLite(&database).WriteStatus(lessons);
}

QStringList HubFixture::ReadStoredTexts(int schoolID)
{
    CZadeveSqLiteDB database;
    ZnSqLite::CSqLiteStatement rows;
    QStringList texts;
    if (!database.Open(DatabasePath(schoolID)))
        return {"no database"};
    database.Prepare("SELECT Text FROM Info ORDER BY Text;", rows);
    while (rows.Step())
        texts.append(rows.GetString(0));
    return texts;
}
