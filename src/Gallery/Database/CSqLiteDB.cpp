#include "Gallery/Database/CSqLiteDB.h"

#include "Gallery/Database/CSqLiteStatement.h"

#include <sqlite3.h>

namespace ZnSqLite {

CSqLiteDB::CSqLiteDB() = default;
CSqLiteDB::~CSqLiteDB() { Close(); }

int CSqLiteDB::OpenCreate(const QString&)
{
    // BODY
    return NotImplemented;
}

int CSqLiteDB::OpenExisting(const QString&)
{
    // BODY
    return NotImplemented;
}

void CSqLiteDB::Close()
{
    // BODY
}

int CSqLiteDB::Execute(const QString&, const CSqlValues&)
{
    // BODY
    return NoConnection;
}

int CSqLiteDB::Prepare(const QString&, CSqLiteStatement&)
{
    // BODY
    return NoConnection;
}

int CSqLiteDB::CheckResult(const char* call, int line, int result) const
{
    if (!IsSuccess(result))
        ReportError(call, {}, line, result);
    return result;
}

void CSqLiteDB::ReportError(const char*, const QString&, int, int) const
{
    // BODY
}

int CSqLiteDB::ExecuteBase(const char*)
{
    // BODY
    return 0;
}

int CSqLiteDB::BeginTransaction(Transaction)
{
    // BODY
    return 0;
}

int CSqLiteDB::Commit()
{
    // BODY
    return 0;
}

int CSqLiteDB::Rollback()
{
    // BODY
    return 0;
}

CSqLiteDB::JournalMode CSqLiteDB::GetJournalMode()
{
    // BODY
    return CSqLiteDB::JournalMode::Unknown;
}

void CSqLiteDB::SetJournalMode(JournalMode)
{
    // BODY
}

CSqLiteDB::Synchronous CSqLiteDB::GetSynchronous()
{
    // BODY
    return CSqLiteDB::Synchronous::Unknown;
}

void CSqLiteDB::SetSynchronous(Synchronous)
{
    // BODY
}

bool CSqLiteDB::IsReadable()
{
    // BODY
    return false;
}

QCString CSqLiteDB::GetErrorMessage() const
{
    // BODY
    return {};
}

int CSqLiteDB::GetErrorCode() const
{
    // BODY
    return 0;
}

std::int64_t CSqLiteDB::GetLastInsertRowId() const
{
    // BODY
    return 0;
}

int CSqLiteDB::GetChanges() const
{
    // BODY
    return 0;
}

void CSqLiteDB::SetBusyRetries(int, int)
{
    // BODY
}

} // namespace ZnSqLite
