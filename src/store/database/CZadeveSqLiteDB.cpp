#include "store/database/CZadeveSqLiteDB.h"

#include "platform/files/LocalPath.h"
#include "store/database/CController.h"
#include "store/database/CLiteSaveTransaction.h"
#include "store/database/Migrations.h"
#include "store/database/Schema.h"
#include "store/database/Tables.h"
#include "store/tables/CPropertyLite.h"

#include <QFileInfo>

#include <sqlite3.h>

#include <set>

namespace {

// How long a file may be busy with another program, in milliseconds.
constexpr int OpenPatience = 30000;
constexpr int WritePatience = 2000;

CZadeveSqLiteDB* current = nullptr;

// A file from a newer version of the program doesn't count as old; it is used as it is.
bool IsOldVersion(int version)
{
    return version >= 0 && version < CZadeveSqLiteDB::SchemaVersion;
}

} // namespace

CZadeveSqLiteDB::CZadeveSqLiteDB() : m_controller(std::make_unique<CController>())
{
    m_controller->GetExecuter().SetRunner([this](const CSqlStatement& statement) { return RunQueued(statement); });
}

CZadeveSqLiteDB::~CZadeveSqLiteDB()
{
    CZadeveSqLiteDB::Close();
    if (current == this)
        current = nullptr;
}

CZadeveSqLiteDB* CZadeveSqLiteDB::GetCurrent()
{
    return current;
}
void CZadeveSqLiteDB::SetCurrent(CZadeveSqLiteDB* database)
{
    current = database;
}

bool CZadeveSqLiteDB::Open(const QString& fileName)
{
    const QString path = ToLocalPath(fileName);
    const int result = QFileInfo::exists(path) ? OpenExisting(path) : OpenCreate(path);
    if (!ZnSqLite::IsSuccess(result))
        return false;
    sqlite3_busy_timeout(GetHandle(), OpenPatience);
    if (!MakeCurrent()) {
        Close();
        return false;
    }
    sqlite3_busy_timeout(GetHandle(), WritePatience);
    return true;
}

void CZadeveSqLiteDB::Close()
{
    if (IsThreaded())
        EndThreaded();
    const std::lock_guard<CWriteLock> lock(m_writeLock);
    m_queuedStatements.Clear();
    m_directStatements.Clear();
    m_hasUnsentRows.clear();
    CSqLiteDB::Close();
    m_isCreatedNew = false;
    m_readSession = 0;
}

void CZadeveSqLiteDB::TellFailure(const QString& message) const
{
    static std::mutex mutex;
    static std::set<QString> told;
    const std::lock_guard<std::mutex> lock(mutex);
    if (!Schema::IsAlreadyMade(message) && told.insert(message).second)
        qWarning("The agenda's database: %s", qUtf8Printable(message));
}

bool CZadeveSqLiteDB::MakeCurrent()
{
    ZnSqLite::CSqLiteStatement tables;
    Prepare(QStringLiteral("SELECT count(*) FROM sqlite_master;"), tables);
    if (!tables.Step())
        return false;
    const bool isEmpty = tables.GetInt(0) == 0;
    tables.Finalize();
    return isEmpty ? CreateSchema() : UpgradeSchema();
}

bool CZadeveSqLiteDB::CreateSchema()
{
    const auto save = BeginSave();
    m_isCreatedNew = Schema::Create(*this) && CPropertyLite(this).WriteSchemaVersion() && save->Commit();
    return m_isCreatedNew;
}

bool CZadeveSqLiteDB::UpgradeSchema()
{
    std::optional<int> version = ReadVersion();
    if (!version || !IsOldVersion(*version))
        return version.has_value();
    const auto save = BeginSave();
    // Another program may have upgraded the file while this one waited for it.
    version = ReadVersion();
    if (!version || !IsOldVersion(*version))
        return version.has_value();
    return Migrations::Upgrade(*this, *version, m_isCreatedNew) && CPropertyLite(this).WriteSchemaVersion()
           && save->Commit();
}

std::optional<int> CZadeveSqLiteDB::ReadVersion()
{
    CPropertyRecord properties;
    if (!CPropertyLite(this).ReadProperties(properties))
        return {};
    return properties.schemaVersion.value_or(0);
}

bool CZadeveSqLiteDB::Execute(const QString& sql, ZnSqLite::CSqlValues values)
{
    return Execute(CSqlStatement{sql, std::move(values), nullptr});
}

bool CZadeveSqLiteDB::ExecuteReceived(const CTable& table, ZnSqLite::CSqlValues values)
{
    return Execute(CSqlStatement{{}, std::move(values), &table});
}

bool CZadeveSqLiteDB::Execute(CSqlStatement statement)
{
    if (!IsOpen())
        return false;
    if (m_synchroniser.load() == std::this_thread::get_id() && !m_writeLock.IsMine()) {
        m_controller->GetExecuter().Execute(std::move(statement));
        return true;
    }
    const std::lock_guard<CWriteLock> lock(m_writeLock);
    if (m_save)
        return m_save->IsOpen() && ZnSqLite::IsSuccess(Run(m_directStatements, statement));
    const CImportPause pause(*this);
    return pause.IsPaused() && ZnSqLite::IsSuccess(Run(m_directStatements, statement));
}

int CZadeveSqLiteDB::RunQueued(const CSqlStatement& statement)
{
    m_writeLock.LockLast();
    const std::lock_guard<CWriteLock> lock(m_writeLock, std::adopt_lock);
    return Run(m_queuedStatements, statement);
}

void CZadeveSqLiteDB::EnsureWritable()
{
    Q_ASSERT(m_writeLock.IsMine());
    if (IsInTransaction() || !BecomeWritable())
        return;
    sqlite3_busy_timeout(GetHandle(), WritePatience);
    // These statements belong to the connection that can only read.
    m_queuedStatements.Clear();
    m_directStatements.Clear();
}

bool CZadeveSqLiteDB::Run(const char* sql)
{
    EnsureWritable();
    m_hasUnsentRows.clear();
    return ZnSqLite::IsSuccess(CSqLiteDB::Execute(QString::fromLatin1(sql)));
}

void CZadeveSqLiteDB::RunOrWarn(const char* sql)
{
    if (!Run(sql))
        qWarning("The database refused %s %s", sql, qUtf8Printable(GetErrorMessage()));
}

int CZadeveSqLiteDB::Run(CStatementCache& statements, const CSqlStatement& statement)
{
    EnsureWritable();
    const QString& sql = GetText(statement);
    // A statement without values has them in its SQL, which differs from call to call, so it isn't cached.
    if (statement.values.IsEmpty())
        return CSqLiteDB::Execute(sql);
    ZnSqLite::CSqLiteStatement& prepared = statements[sql];
    const int result = prepared.IsPrepared() ? ZnSqLite::Ok : Prepare(sql, prepared);
    return ZnSqLite::IsSuccess(result) ? CSqLiteDB::Run(prepared, statement.values) : result;
}

const QString& CZadeveSqLiteDB::GetText(const CSqlStatement& statement)
{
    if (const CTable* table = statement.receivingTable)
        return HasUnsentRows(*table) ? table->insertReceived : table->insert;
    m_hasUnsentRows.clear();
    return statement.sql;
}

bool CZadeveSqLiteDB::HasUnsentRows(const CTable& table)
{
    // Outside a transaction another program may write such a row at any time.
    if (!IsInTransaction())
        return true;
    const auto known = m_hasUnsentRows.find(&table);
    if (known != m_hasUnsentRows.end())
        return known->second;
    ZnSqLite::CSqLiteStatement unsent;
    Prepare(QStringLiteral("SELECT 1 FROM %1 WHERE ChangedMode IN (0, 1) LIMIT 1;").arg(table.name), unsent);
    return m_hasUnsentRows[&table] = unsent.StepResult() != ZnSqLite::Done;
}

void CZadeveSqLiteDB::BeginThreaded()
{
    m_synchroniser = std::this_thread::get_id();
}

void CZadeveSqLiteDB::EndThreaded()
{
    WaitForExecuter();
    const std::lock_guard<CWriteLock> lock(m_writeLock);
    if (IsInTransaction())
        RunOrWarn("ROLLBACK;");
    m_synchroniser = std::thread::id();
}

bool CZadeveSqLiteDB::HasError()
{
    return m_controller->GetExecuter().HasError();
}
bool CZadeveSqLiteDB::HasFailure()
{
    return m_controller->GetExecuter().HasFailure();
}
void CZadeveSqLiteDB::ResetError()
{
    m_controller->GetExecuter().ResetError();
}
void CZadeveSqLiteDB::WaitForExecuter()
{
    m_controller->GetExecuter().Dummy();
}

std::unique_ptr<Zadeve::CSaveTransaction> CZadeveSqLiteDB::BeginSave()
{
    // The statements that this thread queued must be written before the rows that it saves.
    if (m_synchroniser.load() == std::this_thread::get_id() && !m_writeLock.IsMine())
        WaitForExecuter();
    return std::make_unique<CLiteSaveTransaction>(*this);
}

void CZadeveSqLiteDB::RowSaved(Zadeve::CModifiedItem& item)
{
    const std::lock_guard<CWriteLock> lock(m_writeLock);
    item.SetModified(false);
    if (m_save)
        m_save->Remember(item);
}

QString CZadeveSqLiteDB::GetUploadLockPath() const
{
    return IsOpen() ? QString::fromUtf8(sqlite3_db_filename(GetHandle(), "main")) + QStringLiteral(".lock") : QString();
}

int CZadeveSqLiteDB::EnsureReadSession()
{
    const std::lock_guard<CWriteLock> lock(m_writeLock);
    if (m_readSession == 0) {
        ZnSqLite::CSqLiteStatement last;
        Prepare(QStringLiteral("SELECT MAX(ReadSession) FROM TableStatus;"), last);
        if (last.Step())
            m_readSession = last.GetInt(0) + 1;
    }
    return m_readSession;
}
