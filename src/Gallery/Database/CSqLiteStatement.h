#pragma once

#include "Gallery/Database/CSqLiteError.h"
#include "Gallery/Database/CSqlValues.h"
#include "base/strings/CGuid.h"
#include "base/time/COleDateTime.h"

#include <deque>
#include <string_view>

struct sqlite3_stmt;

namespace ZnSqLite {

class CSqLiteDB;

// How a column holds a date-time: digits as text, milliseconds, or the day number.
enum class DateStorage { Text = 0, MSecs = 1, DayNumber = 2 };

// Whether SQLite copies a text that is bound, or the caller keeps it until the statement
// is stepped.
enum class BindOption { Keep, Copy };

// One prepared statement, which it owns. Prepared by the connection (CSqLiteDB::Prepare)
// and finalised before it closes. One thread at a time.
class CSqLiteStatement
{
public:
    CSqLiteStatement() = default;
    ~CSqLiteStatement();
    CSqLiteStatement(const CSqLiteStatement&) = delete;
    CSqLiteStatement& operator=(const CSqLiteStatement&) = delete;

    bool IsPrepared() const { return m_statement != nullptr; }

    // True when there is a row.
    bool Step();
    // The same with its code: Row, Done or a failure.
    int StepResult();
    int ResetAndStep();
    int Reset();
    // For a statement without rows: false when it failed or had one.
    [[nodiscard]] bool ExecuteOnce();
    int Finalize();
    int GetLastResult() const { return m_lastResult; }
    // The last step delivered no row.
    bool IsAtEnd() const { return m_isAtEnd; }

    // Parameters count from 1. An invalid date, no id and the null GUID bind NULL.
    int BindBool(int index, bool value);
    int BindInt(int index, int value);
    int BindUInt(int index, std::uint32_t value);
    int BindInt64(int index, std::int64_t value);
    int BindDouble(int index, double value);
    // A negative length reads up to the terminator.
    int BindText(int index, const char* utf8, int length, BindOption option);
    int BindText16(int index, const ZnChar* text, int length);
    // A null text binds NULL, an empty one stays.
    int BindString(int index, const QString& text);
    int BindNull(int index);
    int BindID(int index, int id);
    int BindGuid(int index, const CGuid& guid);
    int BindDateTime(int index, const COleDateTime& time, DateStorage storage);
    // All values at once, which must live until the statement is reset.
    int BindValues(const CSqlValues& values);

    // Columns count from 0. They read the current row; a NULL number is 0.
    int GetColumnCount() const;
    int GetColumnType(int column) const;
    bool IsNull(int column) const;
    int GetInt(int column) const;
    // NULL gives -1, and no id.
    int GetIntOrMinusOne(int column) const;
    int GetID(int column) const;
    std::int64_t GetInt64(int column) const;
    bool GetBool(int column) const;
    double GetDouble(int column) const;
    // Valid until the next step.
    std::string_view GetColumnText(int column) const;
    // Terminated, also for NULL; valid until the column is read again.
    const ZnChar* GetColumnText16(int column);
    // Copies the text with its terminator and returns its length. When it doesn't fit,
    // the buffer gets an empty text and the result is the length plus one.
    int CopyColumnText(int column, ZnChar* buffer, int size);
    static int CopyText(const QString& text, ZnChar* buffer, int size);
    // NULL gives a null text, and an empty one.
    QString GetString(int column) const;
    QCString GetQCString(int column) const;
    COleDateTime GetQDateTime(int column, DateStorage storage) const;
    QDate GetDate(int column, DateStorage storage) const;

private:
    friend class CSqLiteDB;

    // Keeps the code and reports a failure.
    int Check(const char* call, int line, int result);

    sqlite3_stmt* m_statement = nullptr;
    CSqLiteDB* m_owner = nullptr;
    int m_lastResult = Ok;
    bool m_isAtEnd = true;
    // Texts that were handed out as pointers, by column.
    std::deque<QCString> m_texts;
};

} // namespace ZnSqLite
