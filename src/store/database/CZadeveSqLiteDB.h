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

// The agenda database: one file for each school login, brought to the current schema
// when it opens. The program has one and opens it anew for each login.
//
// A synchronisation writes on the side: between BeginThreaded and EndThreaded, what its
// own thread executes is queued to an executor thread, and it waits when the queue is
// full. Every other thread writes at once, gets the real result, and finds its row on
// disk when the call returns, whatever the synchronisation's transaction becomes. Reads
// run where they are made and may miss what is still queued.
class CZadeveSqLiteDB : public ZnSqLite::CSqLiteDB
{
public:
    static constexpr int SchemaVersion = 38;

    CZadeveSqLiteDB();
    ~CZadeveSqLiteDB() override;

    // The one that accessors use by themselves. Null before the program set it. Not owned.
    static CZadeveSqLiteDB* GetCurrent();
    static void SetCurrent(CZadeveSqLiteDB* database);

    // Makes the file when it is missing. False when it can't be made, read or brought to
    // the current version; a foreign file stays as it is. Waits up to 30 s for a busy one.
    // Nobody else uses the database while it opens or closes.
    [[nodiscard]] bool Open(const QString& fileName);
    void Close() override;
    // Its tables are new and empty, or were emptied by Open: download before reading.
    bool IsCreatedNew() const { return m_isCreatedNew; }

    // True when the statement ran, or was queued.
    [[nodiscard]] bool Execute(const QString& sql, ZnSqLite::CSqlValues values = {});
    // Writes a row that came from the web service, unless it would replace one that wasn't
    // sent yet.
    [[nodiscard]] bool ExecuteReceived(const CTable& table, ZnSqLite::CSqlValues values);

    // On the synchronising thread. EndThreaded waits for the queue and undoes a
    // transaction that the synchronisation left open.
    void BeginThreaded();
    void EndThreaded();
    bool IsThreaded() const { return m_synchroniser.load() != std::thread::id(); }
    // Whether a queued statement failed since ResetError; waits for those before it.
    bool HasError();
    // The same, but for rows that their own table refused.
    bool HasFailure();
    void ResetError();
    void WaitForExecuter();

    // Around the rows of one save. Ends on the thread that began it; other writers wait
    // until then.
    std::unique_ptr<Zadeve::CSaveTransaction> BeginSave();
    // Clears the mark of an object whose row was written. A save that is undone sets it
    // again.
    void RowSaved(Zadeve::CModifiedItem& item);

    // The file beside the open database that an upload locks from its first marking to its
    // last confirmation, against all other threads and planners.
    QString GetUploadLockPath() const;

    // The number of this run of the program among those that wrote the table status.
    // Found at the first call after Open.
    int EnsureReadSession();

private:
    friend class CImportPause;
    friend class CLiteSaveTransaction;

    [[nodiscard]] bool MakeCurrent();
    [[nodiscard]] bool CreateSchema();
    [[nodiscard]] bool UpgradeSchema();
    // 0 for a file without one; nothing when the file can't be read.
    std::optional<int> ReadVersion();

    [[nodiscard]] bool Execute(CSqlStatement statement);
    int RunQueued(const CSqlStatement& statement);
    // With the write lock held.
    [[nodiscard]] bool Run(const char* sql);
    int Run(CStatementCache& statements, const CSqlStatement& statement);
    // For a statement whose failure no caller can act on: the failure goes to standard error.
    void RunOrWarn(const char* sql);
    const QString& GetText(const CSqlStatement& statement);
    bool HasUnsentRows(const CTable& table);

    std::unique_ptr<CController> m_controller;
    // No thread when no synchronisation runs.
    std::atomic<std::thread::id> m_synchroniser{};
    bool m_isCreatedNew = false;

    // The lock guards what follows.
    CWriteLock m_writeLock;
    CStatementCache m_queuedStatements;
    CStatementCache m_directStatements;
    // The innermost one that is open.
    CLiteSaveTransaction* m_save = nullptr;
    // Of the tables that rows are received into one after the other. Any other statement
    // can change it.
    std::map<const CTable*, bool> m_hasUnsentRows;
    int m_readSession = 0;
};
