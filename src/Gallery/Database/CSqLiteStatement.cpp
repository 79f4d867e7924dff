#include "Gallery/Database/CSqLiteStatement.h"

#include <sqlite3.h>

namespace ZnSqLite {

CSqLiteStatement::~CSqLiteStatement() { Finalize(); }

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
    // BODY
    m_lastResult = NoStatement;
    return false;
}

int CSqLiteStatement::Reset()
{
    // BODY
    return NoStatement;
}

int CSqLiteStatement::Finalize()
{
    // BODY
    return Ok;
}

int CSqLiteStatement::BindValues(const CSqlValues& values)
{
    return m_statement ? values.BindTo(m_statement) : static_cast<int>(NoStatement);
}

int CSqLiteStatement::GetColumnCount() const { return m_statement ? sqlite3_column_count(m_statement) : 0; }
int CSqLiteStatement::GetColumnType(int column) const { return m_statement ? sqlite3_column_type(m_statement, column) : 0; }
bool CSqLiteStatement::IsNull(int column) const { return GetColumnType(column) == SQLITE_NULL; }
int CSqLiteStatement::GetInt(int column) const { return sqlite3_column_int(m_statement, column); }
int CSqLiteStatement::GetIntOrMinusOne(int column) const { return IsNull(column) ? -1 : GetInt(column); }
int CSqLiteStatement::GetID(int column) const { return IsNull(column) ? 0x7fffffff : GetInt(column); }
std::int64_t CSqLiteStatement::GetInt64(int column) const { return sqlite3_column_int64(m_statement, column); }
bool CSqLiteStatement::GetBool(int column) const { return GetInt(column) != 0; }
double CSqLiteStatement::GetDouble(int column) const { return sqlite3_column_double(m_statement, column); }

std::string_view CSqLiteStatement::GetColumnText(int column) const
{
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(m_statement, column));
    return text ? std::string_view(text, static_cast<std::size_t>(sqlite3_column_bytes(m_statement, column))) : std::string_view();
}

QString CSqLiteStatement::GetString(int column) const
{
    const std::string_view text = GetColumnText(column);
    return text.data() ? QString::fromUtf8(text.data(), static_cast<int>(text.size())) : QString();
}

QCString CSqLiteStatement::GetQCString(int column) const
{
    const std::string_view text = GetColumnText(column);
    return text.empty() ? QStringLiteral("") : QString::fromUtf8(text.data(), static_cast<int>(text.size()));
}

bool CSqLiteStatement::ExecuteOnce()
{
    // BODY
    return false;
}

int CSqLiteStatement::BindBool(int, bool)
{
    // BODY
    return 0;
}

int CSqLiteStatement::BindInt(int, int)
{
    // BODY
    return 0;
}

int CSqLiteStatement::BindUInt(int, std::uint32_t)
{
    // BODY
    return 0;
}

int CSqLiteStatement::BindInt64(int, std::int64_t)
{
    // BODY
    return 0;
}

int CSqLiteStatement::BindDouble(int, double)
{
    // BODY
    return 0;
}

int CSqLiteStatement::BindText(int, const char*, int, BindOption)
{
    // BODY
    return 0;
}

int CSqLiteStatement::BindText16(int, const ZnChar*, int, BindOption)
{
    // BODY
    return 0;
}

int CSqLiteStatement::BindString(int, const QString&, BindOption)
{
    // BODY
    return 0;
}

int CSqLiteStatement::BindNull(int)
{
    // BODY
    return 0;
}

int CSqLiteStatement::BindID(int, int)
{
    // BODY
    return 0;
}

int CSqLiteStatement::BindGuid(int, const CGuid&)
{
    // BODY
    return 0;
}

int CSqLiteStatement::BindDateTime(int, const COleDateTime&, DateStorage)
{
    // BODY
    return 0;
}

const ZnChar* CSqLiteStatement::GetColumnText16(int)
{
    // BODY
    return nullptr;
}

int CSqLiteStatement::CopyColumnText(int, ZnChar*, int)
{
    // BODY
    return 0;
}

COleDateTime CSqLiteStatement::GetQDateTime(int, DateStorage) const
{
    // BODY
    return {};
}

QDate CSqLiteStatement::GetDate(int, DateStorage) const
{
    // BODY
    return {};
}

} // namespace ZnSqLite
