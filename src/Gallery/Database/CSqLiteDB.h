#pragma once

#include "Gallery/Database/CSqLiteError.h"
#include "Gallery/Database/CSqlValues.h"

#include <atomic>
#include <cstdint>

class CLogError;
struct sqlite3;

namespace ZnSqLite {

class CSqLiteStatement;

// Owns one SQLite connection. Operations return a result code (see IsSuccess) and never throw. SQLite makes each call
// atomic, so several threads may share the connection, but they must agree on who uses a transaction. In SQL, double
// quotes always enclose a name, never a value.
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

    // Both first close a connection that is still open. A statement that wasn't finalised keeps the old file open.
    virtual int OpenCreate(const QString& fileName);
    virtual int OpenExisting(const QString& fileName);
    // Opening calls this too, so a derived class that keeps statements prepared can drop them here.
    virtual void Close();
    bool IsOpen() const { return m_db != nullptr; }

    // Runs one statement to its end and drops its rows. Nothing may follow the statement, not even a blank.
    int Execute(const QString& sql, const CSqlValues& values = {});
    // Runs any number of statements that take no values, and drops their rows.
    int ExecuteBase(const char* sql);
    // The statement belongs to the caller and must end before the connection.
    int Prepare(const QString& sql, CSqLiteStatement& statement);

    int BeginTransaction(Transaction kind = Transaction::Deferred);
    int Commit();
    int Rollback();
    // True while a transaction is open on the connection, whichever thread began it.
    bool IsInTransaction() const;

    JournalMode GetJournalMode();
    void SetJournalMode(JournalMode mode);
    Synchronous GetSynchronous();
    void SetSynchronous(Synchronous level);

    // True when the file is a database that SQLite can read.
    bool IsReadable();
    // The message of the last call on the connection, whichever thread made that call.
    QCString GetErrorMessage() const;
    // Copies the message into the buffer in the way of CSqLiteStatement::CopyColumnText.
    int CopyErrorMessage(ZnChar* buffer, int size) const;
    int GetErrorCode() const;
    std::int64_t GetLastInsertRowId() const;
    int GetChanges() const;

    // Failures are written to the logger, if there is one. It isn't owned and must outlive the connection.
    void SetLogger(CLogError* logger) { m_logger = logger; }
    // While tracing is on, the SQL of every statement that is prepared goes to the logger.
    void SetTracing(bool isOn) { m_isTracing = isOn; }
    // Sets how often Execute tries again while another program locks the file. By default it doesn't.
    void SetBusyRetries(int retries, int sleepMSecs = 100);

    void ReportError(const char* call, const QString& extra, int line, int result) const;
    // Logs the result when it is a failure, and returns it. The call and the line only label the entry in the log.
    int CheckResult(const char* call, int line, int result) const;

protected:
    sqlite3* GetHandle() const { return m_db; }
    // SQLite opens a file that it may not write for reading only, and leaves it at that. When the connection is such a
    // one and the file can be written by now, this opens the file anew and returns true. Other threads may be reading,
    // so the old connection stays open until Close. Call it outside a transaction.
    bool BecomeWritable();
    // Called with SQLite's message when the file can't be opened, or a statement can't be prepared or run. The message
    // never holds a value that was bound. Any thread.
    virtual void TellFailure(const QString& message) const { Q_UNUSED(message) }
    // Runs a prepared statement to its end and makes it ready for the next values.
    int Run(CSqLiteStatement& statement, const CSqlValues& values);

private:
    int Open(const QString& fileName, int flags, const char* call, int line);
    // The message that belongs to the result, although another thread may have used the connection since.
    QString GetErrorMessage(int result) const;

    std::atomic<sqlite3*> m_db{nullptr};
    // The connection that BecomeWritable replaced, or null.
    sqlite3* m_readOnlyDb = nullptr;
    CLogError* m_logger = nullptr;
    std::atomic<bool> m_isTracing{false};
    int m_busyRetries = 0;
    int m_busySleep = 100;
};

} // namespace ZnSqLite
