#pragma once

#include "base/strings/QCString.h"

namespace ZnSqLite {

// The SQLite result codes that callers test for, and the wrapper's own, which are negative.
enum Result {
    Ok = 0,
    Busy = 5,
    // The table refuses the row: a value that it must have is missing, or a key is taken.
    Constraint = 19,
    Row = 100,
    Done = 101,
    NoStatement = -1,
    // Text was left after the first statement.
    PartialPrepared = -2,
    NoConnection = -3,
    NotImplemented = -4,
    InvalidSql = -5,
    InvalidParameter = -6,
    NoData = -7,
    OpenFailed = -8,
    OsError = -9
};

constexpr bool IsSuccess(int result)
{
    return result == Ok || result == Row || result == Done;
}

// A result code and its message, with conversions to text.
class CSqLiteError
{
public:
    explicit CSqLiteError(int value, const QCString& message = {}) : m_value(value), m_message(message) {}

    int GetValue() const { return m_value; }
    // SQLite's name without "SQLITE_"; empty for an unknown code.
    QCString GetName() const;
    // ToText gives "CSqLiteError error=5"; ToLongText gives "CSqLiteError error=5=BUSY: message".
    QCString ToText() const;
    QCString ToLongText() const;
    // The code as an HRESULT, where 0 is success. Done gives 0 only when doneIsOk is set.
    int ToHResult(bool doneIsOk) const;

private:
    int m_value;
    QCString m_message;
};

} // namespace ZnSqLite
