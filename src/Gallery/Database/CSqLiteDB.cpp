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

} // namespace ZnSqLite
