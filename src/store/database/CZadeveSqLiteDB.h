#pragma once

#include "Gallery/Database/CSqLiteDB.h"
#include "model/backend/CSaveTransaction.h"
#include "model/base/EntityItems.h"
#include "store/database/CStatementCache.h"
#include "store/database/CWriteLock.h"

#include <map>
#include <memory>
#include <optional>

class CController;
class CLiteSaveTransaction;
struct CSqlStatement;
struct CTable;

// The agenda database: one file for each school login, brought to the current schema when it opens. The program has one
// object and opens it anew for each login.
//
// Between BeginThreaded and EndThreaded, the statements of the synchronising thread are queued to an executor thread,
// and the synchronising thread waits when the queue is full. Every other thread writes at once and gets the real
// result, and its row is on disk when the call returns, whatever becomes of the synchronisation's transaction. Reads
// run on the calling thread and may miss what is still queued.
class CZadeveSqLiteDB : public ZnSqLite::CSqLiteDB
{
public:
    static constexpr int SchemaVersion = 38;

    CZadeveSqLiteDB();
    ~CZadeveSqLiteDB() override;

    // The database that accessors use when they are given none. It isn't owned, and is null until the program sets it.
    static CZadeveSqLiteDB* GetCurrent();
    static void SetCurrent(CZadeveSqLiteDB* database);

    // Makes the file when it is missing. False when it can't be made, read or brought to
    // the current version; a foreign file stays as it is. Waits up to 30 s for a busy one.
    // Nobody else uses the database while it opens or closes.
    [[nodiscard]] bool Open(const QString& fileName);
    void Close() override;
    // True when Open created the tables or emptied some of them, so that they must be downloaded before they are read.
    bool IsCreatedNew() const { return m_isCreatedNew; }

    // True when the statement ran, or was queued.
    [[nodiscard]] bool Execute(const QString& sql, ZnSqLite::CSqlValues values = {});
    // Writes a row that came from the web service, unless it would replace one that wasn't
    // sent yet.
    [[nodiscard]] bool ExecuteReceived(const CTable& table, ZnSqLite::CSqlValues values);

    // The synchronising thread calls these around its work. EndThreaded waits for the queue and rolls back a
    // transaction that the synchronisation left open.
    void BeginThreaded();
    void EndThreaded();
    bool IsThreaded() const { return m_synchroniser.load() != std::thread::id(); }
    // Waits for the queue, and then tells whether a queued statement failed since ResetError.
    bool HasError();
    // Like HasError, but rows that broke a constraint of their table don't count.
    bool HasFailure();
    void ResetError();
    void WaitForExecuter();

    // Begins the transaction of a save. It must end on the thread that began it, and other writers wait until then.
    std::unique_ptr<Zadeve::CSaveTransaction> BeginSave();
    // Clears the mark of an object whose row was written. A save that is undone sets it
    // again.
    void RowSaved(Zadeve::CModifiedItem& item);

    // The path of the lock file beside the open database. An upload locks it from its first marking to its last
    // confirmation, against all other threads and planners.
    QString GetUploadLockPath() const;

    // The number of this run of the program among those that wrote the table status.
    // Found at the first call after Open.
    int EnsureReadSession();

protected:
    // Writes each message to standard error, once in a run of the program: a save that fails is repeated every few
    // minutes.
    void TellFailure(const QString& message) const override;

private:
    friend class CImportPause;
    friend class CLiteSaveTransaction;

    [[nodiscard]] bool MakeCurrent();
    [[nodiscard]] bool CreateSchema();
    [[nodiscard]] bool UpgradeSchema();
    // Gives 0 for a file that stores no version, and no value when the file can't be read.
    std::optional<int> ReadVersion();

    [[nodiscard]] bool Execute(CSqlStatement statement);
    int RunQueued(const CSqlStatement& statement);
    // The functions from here on require the write lock.
    // A file that couldn't be written when it was opened may be writable by now.
    void EnsureWritable();
    [[nodiscard]] bool Run(const char* sql);
    int Run(CStatementCache& statements, const CSqlStatement& statement);
    // For a statement whose failure no caller can act on: the failure goes to standard error.
    void RunOrWarn(const char* sql);
    const QString& GetText(const CSqlStatement& statement);
    bool HasUnsentRows(const CTable& table);

    std::unique_ptr<CController> m_controller;
    // The id of the synchronising thread; the default id when no synchronisation runs.
    std::atomic<std::thread::id> m_synchroniser{};
    bool m_isCreatedNew = false;

    // The lock guards what follows.
    CWriteLock m_writeLock;
    CStatementCache m_queuedStatements;
    CStatementCache m_directStatements;
    // The innermost save that is open, or null.
    CLiteSaveTransaction* m_save = nullptr;
    // Caches for each table whether it has unsent rows, while received rows are written in a run. Any other statement
    // may change the answer, so it clears this cache.
    std::map<const CTable*, bool> m_hasUnsentRows;
    int m_readSession = 0;
};
