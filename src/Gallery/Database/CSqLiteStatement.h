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

// With Copy, SQLite copies a bound text. With Keep, the caller keeps the text alive until the statement is stepped.
enum class BindOption { Keep, Copy };

// Owns one prepared statement. CSqLiteDB::Prepare prepares it, and it must be finalised before that connection closes.
// Only one thread may use it at a time.
class CSqLiteStatement
{
public:
    CSqLiteStatement() = default;
    ~CSqLiteStatement();
    CSqLiteStatement(const CSqLiteStatement&) = delete;
    CSqLiteStatement& operator=(const CSqLiteStatement&) = delete;

    bool IsPrepared() const { return m_statement != nullptr; }

    // Steps to the next row. False at the end and on a failure.
    bool Step();
    // Like Step, but returns Row, Done or an error code.
    int StepResult();
    int ResetAndStep();
    int Reset();
    // Runs a statement that yields no rows, and resets it. False when it failed or did yield a row.
    [[nodiscard]] bool ExecuteOnce();
    int Finalize();
    int GetLastResult() const { return m_lastResult; }
    // True when the last step delivered no row.
    bool IsAtEnd() const { return m_isAtEnd; }

    // Parameters count from 1. An invalid date, the id 0x7fffffff and the null GUID are bound as NULL.
    int BindBool(int index, bool value);
    int BindInt(int index, int value);
    int BindUInt(int index, std::uint32_t value);
    int BindInt64(int index, std::int64_t value);
    int BindDouble(int index, double value);
    // A negative length reads up to the terminator.
    int BindText(int index, const char* utf8, int length, BindOption option);
    int BindText16(int index, const ZnChar* text, int length);
    // A null text is bound as NULL, an empty text as an empty text.
    int BindString(int index, const QString& text);
    int BindNull(int index);
    int BindID(int index, int id);
    int BindGuid(int index, const CGuid& guid);
    int BindDateTime(int index, const COleDateTime& time, DateStorage storage);
    // Binds all parameters at once. The values must live until the statement is reset.
    int BindValues(const CSqlValues& values);

    // The getters read the current row. Columns count from 0, and NULL reads as 0 in a number.
    int GetColumnCount() const;
    int GetColumnType(int column) const;
    bool IsNull(int column) const;
    int GetInt(int column) const;
    // NULL reads as -1 in GetIntOrMinusOne, and as 0x7fffffff, which means no id, in GetID.
    int GetIntOrMinusOne(int column) const;
    int GetID(int column) const;
    std::int64_t GetInt64(int column) const;
    bool GetBool(int column) const;
    double GetDouble(int column) const;
    // The view is valid until the next step.
    std::string_view GetColumnText(int column) const;
    // Returns a terminated text, empty for NULL. It is valid until this column is read again.
    const ZnChar* GetColumnText16(int column);
    // Copies the text with its terminator and returns its length. When it doesn't fit,
    // the buffer gets an empty text and the result is the length plus one.
    int CopyColumnText(int column, ZnChar* buffer, int size);
    static int CopyText(const QString& text, ZnChar* buffer, int size);
    // For NULL, GetString gives a null text and GetQCString an empty text.
    QString GetString(int column) const;
    QCString GetQCString(int column) const;
    COleDateTime GetQDateTime(int column, DateStorage storage) const;
    QDate GetDate(int column, DateStorage storage) const;

private:
    friend class CSqLiteDB;

    // Remembers the result as the last one, logs it when it is a failure, and returns it.
    int Check(const char* call, int line, int result);

    sqlite3_stmt* m_statement = nullptr;
    CSqLiteDB* m_owner = nullptr;
    int m_lastResult = Ok;
    bool m_isAtEnd = true;
    // Keeps the texts alive that GetColumnText16 handed out, by column.
    std::deque<QCString> m_texts;
};

} // namespace ZnSqLite
