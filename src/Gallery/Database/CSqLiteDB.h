#pragma once

#include "Gallery/Database/CSqLiteError.h"
#include "Gallery/Database/CSqlValues.h"

#include <atomic>
#include <cstdint>

class CLogError;
struct sqlite3;

namespace ZnSqLite {

class CSqLiteStatement;

// One SQLite connection, which it owns. Every operation returns its result (see
// IsSuccess) and never throws. SQLite makes each call on the connection atomic, so
// several threads may use it; who uses a transaction is up to them. Texts in double
// quotes are names, never values.
class CSqLiteDB
{
public:
    enum class Transaction { Deferred = 0, Immediate = 1, Exclusive = 2 };
    enum class JournalMode { Delete, Truncate, Persist, Memory, Wal, Off, Unknown = 255 };
    enum class Synchronous { Unknown = -1, Off, Normal, Full, Extra };

    CSqLiteDB();
    virtual ~CSqLiteDB();
    CSqLiteDB(const CSqLiteDB&) = delete;
    CSqLiteDB& operator=(const CSqLiteDB&) = delete;

    // Both close a connection that is still open. A statement that is left over keeps
    // the file open until it ends.
    virtual int OpenCreate(const QString& fileName);
    virtual int OpenExisting(const QString& fileName);
    // Opening calls this too, so a derived class that keeps statements prepared can drop them here.
    virtual void Close();
    bool IsOpen() const { return m_db != nullptr; }

    // Runs one statement to its end and drops its rows. Nothing may follow it in the
    // text, not even a blank.
    int Execute(const QString& sql, const CSqlValues& values = {});
    // Any number of statements, without rows and values.
    int ExecuteBase(const char* sql);
    // The statement belongs to the caller and must end before the connection.
    int Prepare(const QString& sql, CSqLiteStatement& statement);

    int BeginTransaction(Transaction kind = Transaction::Deferred);
    int Commit();
    int Rollback();
    // Whoever began it.
    bool IsInTransaction() const;

    JournalMode GetJournalMode();
    void SetJournalMode(JournalMode mode);
    Synchronous GetSynchronous();
    void SetSynchronous(Synchronous level);

    // The file is a database that SQLite can read.
    bool IsReadable();
    // Of the last call on the connection, by whichever thread.
    QCString GetErrorMessage() const;
    // See CSqLiteStatement::CopyColumnText.
    int CopyErrorMessage(ZnChar* buffer, int size) const;
    int GetErrorCode() const;
    std::int64_t GetLastInsertRowId() const;
    int GetChanges() const;

    // Without a logger failures are only results. Not owned; outlives the connection.
    void SetLogger(CLogError* logger) { m_logger = logger; }
    // Logs every text that is prepared.
    void SetTracing(bool isOn) { m_isTracing = isOn; }
    // How often Execute tries again when another program uses the file; at first never.
    void SetBusyRetries(int retries, int sleepMSecs = 100);

    void ReportError(const char* call, const QString& extra, int line, int result) const;
    // Reports a failure and hands the result back.
    int CheckResult(const char* call, int line, int result) const;

protected:
    sqlite3* GetHandle() const { return m_db; }
    // Runs a prepared statement to its end and makes it ready for the next values.
    int Run(CSqLiteStatement& statement, const CSqlValues& values);

private:
    int Open(const QString& fileName, int flags, const char* call, int line);

    sqlite3* m_db = nullptr;
    CLogError* m_logger = nullptr;
    std::atomic<bool> m_isTracing{false};
    int m_busyRetries = 0;
    int m_busySleep = 100;
};

} // namespace ZnSqLite
