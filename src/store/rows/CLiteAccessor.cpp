#include "store/rows/CLiteAccessor.h"

#include "store/database/CZadeveSqLiteDB.h"

CLiteAccessor::CLiteAccessor(CZadeveSqLiteDB* database) : m_database(database ? database : CZadeveSqLiteDB::GetCurrent()) {}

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

bool CLiteAccessor::ExecuteInsert(TableNumber table, ZnSqLite::CSqlValues values)
{
    return m_database && m_database->Execute(FindTable(table)->insert, std::move(values));
}

bool CLiteAccessor::ClearMark(Zadeve::CModifiedItem& item)
{
    m_database->RowSaved(item);
    return true;
}

QString CLiteAccessor::DateTimeToSql(const COleDateTime&)
{
    // BODY
    return {};
}

QString CLiteAccessor::ValidAtClause(const QString&, const COleDateTime&)
{
    // BODY
    return {};
}

QString CLiteAccessor::ValidRangeClause(const QString&, const Zadeve::CValidItemDate&)
{
    // BODY
    return {};
}
