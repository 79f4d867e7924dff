#include "Gallery/Database/CSqLiteDB.h"

#include "Gallery/Database/CSqLiteStatement.h"
#include "base/system/CLogError.h"

#include <sqlite3.h>

#include <array>
#include <chrono>
#include <thread>
#include <utility>

namespace ZnSqLite {

namespace {

constexpr std::array<const char*, 6> journalModes{"delete", "truncate", "persist", "memory", "wal", "off"};
constexpr std::array<const char*, 4> synchronousLevels{"OFF", "NORMAL", "FULL", "EXTRA"};

// Keeps other threads off the connection, whose next call would overwrite the error message that is being copied.
class CConnectionLock
{
public:
    explicit CConnectionLock(sqlite3* db) : m_mutex(sqlite3_db_mutex(db)) { sqlite3_mutex_enter(m_mutex); }
    ~CConnectionLock() { sqlite3_mutex_leave(m_mutex); }
    CConnectionLock(const CConnectionLock&) = delete;
    CConnectionLock& operator=(const CConnectionLock&) = delete;

private:
    sqlite3_mutex* const m_mutex;
};

// Sleeps and returns true when the result is Busy and a retry is left.
bool WaitWhenBusy(int result, int& retries, int sleepMSecs)
{
    if (result != Busy || retries <= 0)
        return false;
    --retries;
    std::this_thread::sleep_for(std::chrono::milliseconds(sleepMSecs));
    return true;
}

int OpenFile(const QByteArray& path, int flags, sqlite3*& db)
{
    const int result = sqlite3_open_v2(path.constData(), &db, flags, nullptr);
    if (result == Ok) {
        sqlite3_db_config(db, SQLITE_DBCONFIG_DQS_DML, 0, nullptr);
        sqlite3_db_config(db, SQLITE_DBCONFIG_DQS_DDL, 0, nullptr);
    }
    return result;
}

bool IsReadOnly(sqlite3* db)
{
    return sqlite3_db_readonly(db, "main") == 1;
}

// The log spells two of the wrapper's results differently from CSqLiteError::GetName.
QString GetLogName(int result)
{
    if (result == NoStatement)
        return QStringLiteral("NoStatement");
    return result == OsError ? QStringLiteral("OsError") : QString(CSqLiteError(result).GetName());
}

} // namespace

CSqLiteDB::CSqLiteDB() = default;
CSqLiteDB::~CSqLiteDB()
{
    CSqLiteDB::Close();
}

int CSqLiteDB::OpenCreate(const QString& fileName)
{
    return Open(fileName, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE,
        "sqlite3_open_v2 (aFilename.GetPtr (), m_pDb.GetItemPtr (), "
        "SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, DEFAULT_VFS)",
        282);
}

int CSqLiteDB::OpenExisting(const QString& fileName)
{
    return Open(fileName, SQLITE_OPEN_READWRITE,
        "sqlite3_open_v2 (aFilename.GetPtr (), m_pDb.GetItemPtr (), SQLITE_OPEN_READWRITE, DEFAULT_VFS)", 306);
}

int CSqLiteDB::Open(const QString& fileName, int flags, const char* call, int line)
{
    Close();
    sqlite3* db = nullptr;
    const int result = OpenFile(fileName.toUtf8(), flags, db);
    m_db = db;
    CheckResult(call, line, result);
    if (!IsSuccess(result))
        Close();
    return result;
}

bool CSqLiteDB::BecomeWritable()
{
    if (!m_db || !IsReadOnly(m_db))
        return false;
    sqlite3* db = nullptr;
    if (OpenFile(sqlite3_db_filename(m_db, "main"), SQLITE_OPEN_READWRITE, db) != Ok || IsReadOnly(db)) {
        sqlite3_close_v2(db);
        return false;
    }
    m_readOnlyDb = m_db.exchange(db);
    return true;
}

void CSqLiteDB::Close()
{
    if (m_db)
        CheckResult("sqlite3_close (m_pDb)", 271, sqlite3_close_v2(m_db));
    m_db = nullptr;
    sqlite3_close_v2(std::exchange(m_readOnlyDb, nullptr));
}

int CSqLiteDB::Execute(const QString& sql, const CSqlValues& values)
{
    CSqLiteStatement statement;
    int result = 0;
    int retries = m_busyRetries;
    do {
        result = Prepare(sql, statement);
    } while (WaitWhenBusy(result, retries, m_busySleep));
    return IsSuccess(result) ? Run(statement, values) : result;
}

int CSqLiteDB::Run(CSqLiteStatement& statement, const CSqlValues& values)
{
    int result = statement.BindValues(values);
    if (!IsSuccess(result))
        return CheckResult("BindValues", 472, result);
    int retries = m_busyRetries;
    do {
        result = sqlite3_step(statement.m_statement);
    } while (result == Row || WaitWhenBusy(result, retries, m_busySleep));
    CheckResult("error.GetValue()", 472, result);
    // The reset would only repeat the failure that was just reported, so its result is ignored.
    sqlite3_reset(statement.m_statement);
    return result;
}

int CSqLiteDB::ExecuteBase(const char* sql)
{
    if (!m_db)
        return NoConnection;
    char* message = nullptr;
    const int result = sqlite3_exec(m_db, sql, nullptr, nullptr, &message);
    if (message)
        ReportError("CSqLiteDB::ExecuteBase: ",
            QString::fromUtf8(sql) + QStringLiteral(" :") + QString::fromUtf8(message), 361, 0);
    sqlite3_free(message);
    return result;
}

int CSqLiteDB::Prepare(const QString& sql, CSqLiteStatement& statement)
{
    statement.Finalize();
    statement.m_owner = this;
    sqlite3* const db = m_db;
    if (!db)
        return statement.m_lastResult = NoConnection;

    const QByteArray text = sql.toUtf8();
    const char* tail = nullptr;
    QString message;
    int result = 0;
    {
        const CConnectionLock lock(db);
        result = sqlite3_prepare_v2(db, text.constData(), text.size() + 1, &statement.m_statement, &tail);
        if (result != Ok)
            message = GetErrorMessage();
    }
    if (result != Ok)
        TellFailure(message);
    if (m_logger && result != Ok)
        m_logger->WriteElement(QStringLiteral("CSqLiteDB::Prepare"),
            QStringLiteral("%1\nError: %2 = %3").arg(sql, QString::number(result), message));
    else if (m_logger && m_isTracing)
        m_logger->LogMessage(sql, true);
    if (result == Ok && *tail != '\0') {
        statement.Finalize();
        result = PartialPrepared;
    }
    return statement.m_lastResult = result;
}

int CSqLiteDB::CheckResult(const char* call, int line, int result) const
{
    if (IsSuccess(result))
        return result;
    // The wrapper's own codes are negative. They tell of a wrong call, or follow a failure that was told already.
    if (result > 0)
        TellFailure(GetErrorMessage(result));
    ReportError(call, {}, line, result);
    return result;
}

void CSqLiteDB::ReportError(const char* call, const QString& extra, int line, int result) const
{
    if (!m_logger)
        return;
    const QString reason = result < 0 ? GetLogName(result) : QString(GetErrorMessage());
    QString text = QStringLiteral("%1:%2: %3 %4")
                       .arg(QString::number(line), QString::fromUtf8(call), QString::number(result), reason);
    if (!extra.isEmpty())
        text += QStringLiteral(" : ") + extra;
    m_logger->LogMessage(text, true);
}

int CSqLiteDB::BeginTransaction(Transaction kind)
{
    switch (kind) {
    case Transaction::Immediate: return CSqLiteDB::Execute(QStringLiteral("BEGIN IMMEDIATE TRANSACTION;"));
    case Transaction::Exclusive: return CSqLiteDB::Execute(QStringLiteral("BEGIN EXCLUSIVE TRANSACTION;"));
    case Transaction::Deferred: break;
    }
    return CSqLiteDB::Execute(QStringLiteral("BEGIN DEFERRED TRANSACTION;"));
}

int CSqLiteDB::Commit()
{
    return CSqLiteDB::Execute(QStringLiteral("COMMIT;"));
}
int CSqLiteDB::Rollback()
{
    return CSqLiteDB::Execute(QStringLiteral("ROLLBACK;"));
}
bool CSqLiteDB::IsInTransaction() const
{
    return m_db && sqlite3_get_autocommit(m_db) == 0;
}

CSqLiteDB::JournalMode CSqLiteDB::GetJournalMode()
{
    CSqLiteStatement statement;
    Prepare(QStringLiteral("PRAGMA journal_mode"), statement);
    if (statement.Step()) {
        const QString name = statement.GetString(0);
        for (std::size_t i = 0; i < journalModes.size(); ++i) {
            if (name.compare(QLatin1String(journalModes[i]), Qt::CaseInsensitive) == 0)
                return static_cast<JournalMode>(i);
        }
    }
    return JournalMode::Unknown;
}

void CSqLiteDB::SetJournalMode(JournalMode mode)
{
    if (mode != JournalMode::Unknown)
        ExecuteBase((QByteArray("PRAGMA journal_mode = ") + journalModes[static_cast<std::size_t>(mode)]).constData());
}

CSqLiteDB::Synchronous CSqLiteDB::GetSynchronous()
{
    CSqLiteStatement statement;
    Prepare(QStringLiteral("PRAGMA synchronous"), statement);
    const int level = statement.Step() ? statement.GetInt(0) : -1;
    return level >= 0 && level < static_cast<int>(synchronousLevels.size()) ? static_cast<Synchronous>(level)
                                                                            : Synchronous::Unknown;
}

void CSqLiteDB::SetSynchronous(Synchronous level)
{
    if (level != Synchronous::Unknown)
        ExecuteBase(
            (QByteArray("PRAGMA synchronous = ") + synchronousLevels[static_cast<std::size_t>(level)]).constData());
}

bool CSqLiteDB::IsReadable()
{
    CSqLiteStatement statement;
    Prepare(QStringLiteral("SELECT count(*) FROM sqlite_master;"), statement);
    return statement.Step();
}

QCString CSqLiteDB::GetErrorMessage() const
{
    sqlite3* const db = m_db;
    if (!db)
        return {};
    const CConnectionLock lock(db);
    return QString::fromUtf8(sqlite3_errmsg(db));
}

QString CSqLiteDB::GetErrorMessage(int result) const
{
    constexpr int primary = 0xff;
    sqlite3* const db = m_db;
    if (!db)
        return QString::fromUtf8(sqlite3_errstr(result));
    const CConnectionLock lock(db);
    const bool isLast = ((sqlite3_errcode(db) ^ result) & primary) == 0;
    return QString::fromUtf8(isLast ? sqlite3_errmsg(db) : sqlite3_errstr(result));
}

int CSqLiteDB::CopyErrorMessage(ZnChar* buffer, int size) const
{
    return CSqLiteStatement::CopyText(GetErrorMessage(), buffer, size);
}

int CSqLiteDB::GetErrorCode() const
{
    return m_db ? sqlite3_errcode(m_db) : static_cast<int>(NoConnection);
}
std::int64_t CSqLiteDB::GetLastInsertRowId() const
{
    return m_db ? sqlite3_last_insert_rowid(m_db) : 0;
}
int CSqLiteDB::GetChanges() const
{
    return m_db ? sqlite3_changes(m_db) : 0;
}

void CSqLiteDB::SetBusyRetries(int retries, int sleepMSecs)
{
    m_busyRetries = retries;
    m_busySleep = sleepMSecs;
}

} // namespace ZnSqLite
