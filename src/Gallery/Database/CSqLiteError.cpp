#include "Gallery/Database/CSqLiteError.h"

#include <algorithm>
#include <array>

namespace ZnSqLite {

namespace {

struct CNamedResult
{
    int value;
    const char* name;
};

// clang-format off
constexpr std::array<CNamedResult, 55> names{{
    {0, "OK"}, {1, "GENERAL_ERROR"}, {2, "INTERNAL"}, {3, "PERM"}, {4, "ABORT"}, {5, "BUSY"}, {6, "LOCKED"},
    {7, "NOMEM"}, {8, "READONLY"}, {9, "INTERRUPT"}, {10, "IOERR"}, {11, "CORRUPT"}, {12, "NOTFOUND"}, {13, "FULL"},
    {14, "CANTOPEN"}, {15, "PROTOCOL"}, {16, "EMPTY"}, {17, "SCHEMA"}, {18, "TOOBIG"}, {19, "CONSTRAINT"},
    {20, "MISMATCH"}, {21, "MISUSE"}, {22, "NOLFS"}, {23, "AUTH"}, {24, "FORMAT"}, {25, "RANGE"}, {26, "NOTADB"},
    {100, "ROW"}, {101, "DONE"},
    {262, "LOCKED_SHAREDCACHE"}, {266, "IOERR_READ"}, {522, "IOERR_SHORT_READ"}, {778, "IOERR_WRITE"},
    {1034, "IOERR_FSYNC"}, {1290, "IOERR_DIR_FSYNC"}, {1546, "IOERR_TRUNCATE"}, {1802, "IOERR_FSTAT"},
    {2058, "IOERR_UNLOCK"}, {2314, "IOERR_RDLOCK"}, {2570, "IOERR_DELETE"}, {2826, "IOERR_BLOCKED"},
    {3082, "IOERR_NOMEM"}, {3338, "IOERR_ACCESS"}, {3594, "IOERR_CHECKRESERVEDLOCK"}, {3850, "IOERR_LOCK"},
    {4106, "IOERR_CLOSE"}, {4362, "IOERR_DIR_CLOSE"},
    {NoStatement, "NOSTATEMENT"}, {PartialPrepared, "PartialPrepared"}, {NoConnection, "NoConnection"},
    {NotImplemented, "NotImplemented"}, {InvalidSql, "InvalidSql"}, {InvalidParameter, "InvalidParameter"},
    {NoData, "NoData"}, {OpenFailed, "OpenFailed"},
}};
// clang-format on

} // namespace

QCString CSqLiteError::GetName() const
{
    const auto* found = std::find_if(names.begin(), names.end(),
        [this](const CNamedResult& result) { return result.value == m_value; });
    return found == names.end() ? QStringLiteral("") : QString::fromLatin1(found->name);
}

QCString CSqLiteError::ToText() const
{
    return QStringLiteral("CSqLiteError error=%1").arg(m_value);
}

QCString CSqLiteError::ToLongText() const
{
    const QString text = ToText() + '=' + GetName();
    return m_message.isEmpty() ? text : text + QStringLiteral(": ") + m_message;
}

int CSqLiteError::ToHResult(bool doneIsOk) const
{
    const auto code = [](std::uint32_t value) { return static_cast<int>(value); };
    switch (m_value) {
    case Ok:
    case Row: return 0;
    case Done: return doneIsOk ? 0 : 265926;
    case 3:
    case 4: return code(0x80004004);
    case 8: return code(0x80040E94);
    case 14: return 110;
    case 17: return code(0x80040E03);
    case 3338: return code(0x80070005);
    default: return code(0x80004005);
    }
}

} // namespace ZnSqLite
