#include "store/rows/CLiteAccessor.h"

#include "store/database/CZadeveSqLiteDB.h"

#include <algorithm>

namespace {

QString ValidBetween(const QString& prefix, const QString& from, const QString& to)
{
    const QString table = prefix.isEmpty() ? prefix : prefix + '.';
    return QStringLiteral("(%1ValidFrom <= %3 AND (%1ValidTo is null OR %2 <= %1ValidTo))").arg(table, from, to);
}

} // namespace

CLiteAccessor::CLiteAccessor(CZadeveSqLiteDB* database)
    : m_database(database ? database : CZadeveSqLiteDB::GetCurrent())
{
}

int CLiteAccessor::Select(const QString& sql, const ZnSqLite::CSqlValues& values)
{
    if (!m_database || !m_database->IsOpen())
        return ZnSqLite::NoConnection;
    m_values = values;
    const int result = m_database->Prepare(sql, *this);
    return ZnSqLite::IsSuccess(result) ? BindValues(m_values) : result;
}

bool CLiteAccessor::Execute(const QString& sql, const ZnSqLite::CSqlValues& values)
{
    return m_database && m_database->Execute(sql, values);
}

bool CLiteAccessor::ExecuteInsert(TableNumber number, ZnSqLite::CSqlValues values, Origin origin)
{
    if (!m_database)
        return false;
    const CTable& table = *FindTable(number);
    if (origin == Origin::WebService && !table.insertReceived.isEmpty())
        return m_database->ExecuteReceived(table, std::move(values));
    return m_database->Execute(table.insert, std::move(values));
}

bool CLiteAccessor::ExecuteNow(const QStringList& statements)
{
    if (!m_database)
        return false;
    const auto save = m_database->BeginSave();
    return std::all_of(statements.begin(), statements.end(), [this](const QString& statement) {
        return Execute(statement);
    }) && save->Commit();
}

bool CLiteAccessor::ClearMark(Zadeve::CModifiedItem& item)
{
    m_database->RowSaved(item);
    return true;
}

QString CLiteAccessor::DateTimeToSql(const COleDateTime& time)
{
    return time.IsNull() ? QStringLiteral("NULL") : DoubleToText(time.GetOleDate());
}

QString CLiteAccessor::ValidAtClause(const QString& prefix, const COleDateTime& date)
{
    return ValidBetween(prefix, DateTimeToSql(date), DateTimeToSql(date));
}

QString CLiteAccessor::ValidRangeClause(const QString& prefix, const Zadeve::CValidItemDate& range)
{
    return ValidBetween(prefix, DateTimeToSql(range.GetValidFrom()), DateTimeToSql(range.GetValidTo()));
}
