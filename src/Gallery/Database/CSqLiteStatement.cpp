#include "Gallery/Database/CSqLiteStatement.h"

#include "Gallery/Database/CSqLiteDB.h"
#include "base/strings/Digits.h"

#include <sqlite3.h>

#include <algorithm>
#include <array>

namespace ZnSqLite {

namespace {

// Reads year, month, day, hour, minute and second from groups of digits, whatever separates the groups.
COleDateTime ReadDigits(std::string_view text)
{
    constexpr std::size_t longest = 31;
    constexpr std::array<int, 6> widths{4, 2, 2, 2, 2, 2};
    if (text.empty())
        return {};
    if (text.size() > longest)
        return {0, 0, 0, 0, 0, 0};
    const auto isDigit = [](char c) { return IsDigit(ToZnChar(c)); };
    std::array<int, widths.size()> parts{};
    auto next = text.begin();
    for (std::size_t i = 0; i < widths.size(); ++i) {
        next = std::find_if(next, text.end(), isDigit);
        for (int digit = 0; digit < widths[i] && next != text.end() && isDigit(*next); ++digit, ++next)
            parts[i] = parts[i] * 10 + (*next - '0');
    }
    return {parts[0], parts[1], parts[2], parts[3], parts[4], parts[5]};
}

// Qt takes a leading U+FEFF for a byte order mark and drops it; in a column it is a character of the text.
QString FromUtf8(std::string_view bytes)
{
    const QString text = QString::fromUtf8(bytes.data(), static_cast<int>(bytes.size()));
    return bytes.substr(0, 3) == "\xEF\xBB\xBF" ? QString(text).prepend(QChar::ByteOrderMark) : text;
}

} // namespace

CSqLiteStatement::~CSqLiteStatement()
{
    Finalize();
}

int CSqLiteStatement::StepResult()
{
    Step();
    return m_lastResult;
}

int CSqLiteStatement::ResetAndStep()
{
    Reset();
    return StepResult();
}

bool CSqLiteStatement::Step()
{
    const int result = m_statement ? Check("sqlite3_step (m_pStatement)", 812, sqlite3_step(m_statement))
                                   : Check("CSqLiteError::NOSTATEMENT", 822, NoStatement);
    m_isAtEnd = result != Row;
    return !m_isAtEnd;
}

int CSqLiteStatement::Reset()
{
    return m_statement ? Check("sqlite3_reset (m_pStatement)", 804, sqlite3_reset(m_statement))
                       : static_cast<int>(NoStatement);
}

int CSqLiteStatement::Finalize()
{
    if (!m_statement)
        return Ok;
    const int result = sqlite3_finalize(m_statement);
    m_statement = nullptr;
    return Check("sqlite3_finalize(m_pStatement)", 795, result);
}

bool CSqLiteStatement::ExecuteOnce()
{
    if (!m_statement) {
        Check("CSqLiteError::NOSTATEMENT", 836, NoStatement);
        return false;
    }
    return Check("sqlite3_step (m_pStatement)", 830, sqlite3_step(m_statement)) == Done
           && Check("sqlite3_reset (m_pStatement)", 833, sqlite3_reset(m_statement)) == Ok;
}

int CSqLiteStatement::Check(const char* call, int line, int result)
{
    if (m_owner)
        m_owner->CheckResult(call, line, result);
    return m_lastResult = result;
}

int CSqLiteStatement::BindValues(const CSqlValues& values)
{
    return m_statement ? values.BindTo(m_statement) : static_cast<int>(NoStatement);
}

int CSqLiteStatement::GetColumnCount() const
{
    return m_statement ? sqlite3_column_count(m_statement) : 0;
}
int CSqLiteStatement::GetColumnType(int column) const
{
    return m_statement ? sqlite3_column_type(m_statement, column) : 0;
}
bool CSqLiteStatement::IsNull(int column) const
{
    return GetColumnType(column) == SQLITE_NULL;
}
int CSqLiteStatement::GetInt(int column) const
{
    return sqlite3_column_int(m_statement, column);
}
int CSqLiteStatement::GetIntOrMinusOne(int column) const
{
    return IsNull(column) ? -1 : GetInt(column);
}
int CSqLiteStatement::GetID(int column) const
{
    return IsNull(column) ? 0x7fffffff : GetInt(column);
}
std::int64_t CSqLiteStatement::GetInt64(int column) const
{
    return sqlite3_column_int64(m_statement, column);
}
bool CSqLiteStatement::GetBool(int column) const
{
    return GetInt(column) != 0;
}
double CSqLiteStatement::GetDouble(int column) const
{
    return sqlite3_column_double(m_statement, column);
}

std::string_view CSqLiteStatement::GetColumnText(int column) const
{
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(m_statement, column));
    return text ? std::string_view(text, static_cast<std::size_t>(sqlite3_column_bytes(m_statement, column)))
                : std::string_view();
}

QString CSqLiteStatement::GetString(int column) const
{
    const std::string_view text = GetColumnText(column);
    return text.data() ? FromUtf8(text) : QString();
}

QCString CSqLiteStatement::GetQCString(int column) const
{
    const std::string_view text = GetColumnText(column);
    return text.empty() ? QStringLiteral("") : FromUtf8(text);
}

const ZnChar* CSqLiteStatement::GetColumnText16(int column)
{
    const auto index = static_cast<std::size_t>(column);
    if (index >= m_texts.size())
        m_texts.resize(index + 1);
    m_texts[index] = GetQCString(column);
    return m_texts[index].GetWideBuffer();
}

int CSqLiteStatement::CopyColumnText(int column, ZnChar* buffer, int size)
{
    return CopyText(GetQCString(column), buffer, size);
}

int CSqLiteStatement::CopyText(const QString& text, ZnChar* buffer, int size)
{
    if (text.size() >= size) {
        if (size > 0)
            *buffer = 0;
        return text.size() + 1;
    }
    std::copy_n(ToZnChars(text), text.size() + 1, buffer);
    return text.size();
}

COleDateTime CSqLiteStatement::GetQDateTime(int column, DateStorage storage) const
{
    COleDateTime time;
    if (IsNull(column))
        return time;
    switch (storage) {
    case DateStorage::Text: return ReadDigits(GetColumnText(column));
    case DateStorage::MSecs: time.SetMSecs(GetInt64(column)); break;
    case DateStorage::DayNumber:
        if (const double day = GetDouble(column); day != 0)
            time.SetOleDate(day);
        break;
    }
    return time;
}

QDate CSqLiteStatement::GetDate(int column, DateStorage storage) const
{
    return GetQDateTime(column, storage).GetDate();
}

int CSqLiteStatement::BindBool(int index, bool value)
{
    return Check("sqlite3_bind_int (m_pStatement, bindIndex.ToSqLiteBindValue(), value)", 1112,
        sqlite3_bind_int(m_statement, index, value));
}

int CSqLiteStatement::BindInt(int index, int value)
{
    return Check("sqlite3_bind_int (m_pStatement, bindIndex.ToSqLiteBindValue(), value)", 1117,
        sqlite3_bind_int(m_statement, index, value));
}

int CSqLiteStatement::BindUInt(int index, std::uint32_t value)
{
    return Check("sqlite3_bind_int64 (m_pStatement, bindIndex.ToSqLiteBindValue(), value)", 1123,
        sqlite3_bind_int64(m_statement, index, value));
}

int CSqLiteStatement::BindInt64(int index, std::int64_t value)
{
    return Check("sqlite3_bind_int64 (m_pStatement, bindIndex.ToSqLiteBindValue(), value)", 1146,
        sqlite3_bind_int64(m_statement, index, value));
}

int CSqLiteStatement::BindDouble(int index, double value)
{
    return Check("sqlite3_bind_double (m_pStatement, bindIndex.ToSqLiteBindValue(), value)", 1165,
        sqlite3_bind_double(m_statement, index, value));
}

int CSqLiteStatement::BindText(int index, const char* utf8, int length, BindOption option)
{
    return Check("sqlite3_bind_text (m_pStatement, bindIndex.ToSqLiteBindValue(), "
                 "value, length, DestructTypeFromBindOption (bindOption))",
        1180,
        sqlite3_bind_text(m_statement, index, utf8, length,
            option == BindOption::Copy ? SQLITE_TRANSIENT : SQLITE_STATIC));
}

// The text is bound as UTF-8, because SQLite's UTF-16 reader merges a lone surrogate with the character behind it.
int CSqLiteStatement::BindText16(int index, const ZnChar* text, int length)
{
    return BindString(index, ToQString(text, length));
}

int CSqLiteStatement::BindString(int index, const QString& text)
{
    if (text.isNull())
        return BindNull(index);
    const QByteArray utf8 = text.toUtf8();
    return BindText(index, utf8.constData(), utf8.size(), BindOption::Copy);
}

int CSqLiteStatement::BindNull(int index)
{
    return Check("sqlite3_bind_null (m_pStatement, bindIndex.ToSqLiteBindValue())", 1254,
        sqlite3_bind_null(m_statement, index));
}

int CSqLiteStatement::BindID(int index, int id)
{
    return id == 0x7fffffff ? BindNull(index) : BindInt(index, id);
}

int CSqLiteStatement::BindGuid(int index, const CGuid& guid)
{
    return guid.IsNull() ? BindNull(index) : BindString(index, guid.ToHexBytes());
}

int CSqLiteStatement::BindDateTime(int index, const COleDateTime& time, DateStorage storage)
{
    if (!time.IsValid())
        return BindNull(index);
    switch (storage) {
    case DateStorage::MSecs: return BindInt64(index, time.GetMSecs());
    case DateStorage::DayNumber: return BindDouble(index, time.GetOleDate());
    case DateStorage::Text: break;
    }
    return m_lastResult = NotImplemented;
}

} // namespace ZnSqLite
