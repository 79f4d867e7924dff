#include "sync/tables/CTableUploadFile.h"

#include "model/backend/CSaveTransaction.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "store/rows/CUploadedTableLite.h"

#include <algorithm>
#include <functional>

using namespace Zadeve;

struct CTableUploadFile::CUploadedTable
{
    TableNumber number;
    bool (CTableUploadFile::*write)(CZadeveSqLiteDB& store, const CUserNoQObject& login);

    // Rows without an owner, such as attendance, are written by teachers. Those that a teacher couldn't send mustn't go
    // out in the name of the family that signs in next.
    bool IsSentBy(const CUserNoQObject& login) const
    {
        return login.IsTeacher() || !FindTable(number)->ownerColumns.isEmpty();
    }
};

const CTableUploadFile::CUploadedTable CTableUploadFile::uploadedTables[] = {
    {TableNumber::Info, &CTableUploadFile::WriteTable<CInfoRow, TableNumber::Info>},
    {TableNumber::InfoLink, &CTableUploadFile::WriteTable<CInfoLinkRow, TableNumber::InfoLink>},
    {TableNumber::InfoColor, &CTableUploadFile::WriteTable<CInfoColorRow, TableNumber::InfoColor>},
    {TableNumber::CourseColor, &CTableUploadFile::WriteTable<CCourseColorRow, TableNumber::CourseColor>},
    {TableNumber::DefaultInfo, &CTableUploadFile::WriteTable<CDefaultInfoRow, TableNumber::DefaultInfo>},
    {TableNumber::AbsentRegistration,
        &CTableUploadFile::WriteTable<CAbsentRegistrationRow, TableNumber::AbsentRegistration>},
    {TableNumber::StudentCourseSchedule,
        &CTableUploadFile::WriteTable<CStudentCourseSchedule, TableNumber::StudentCourseSchedule>},
};

CTableUploadFile::CTableUploadFile(const QString& path) : m_file(path)
{
    if (!m_file.open(QFile::WriteOnly | QFile::Truncate))
        return;
    m_stream.setDevice(&m_file);
    m_stream.setCodec("UTF-8");
    m_stream << "<Tables>\n<Version>1</Version>";
}

SyncResult CTableUploadFile::WriteChangedTables(CZadeveSqLiteDB& store, const CUserNoQObject& login)
{
    // The changes to a table that is missing in the list would never leave the computer.
    Q_ASSERT(std::count_if(GetTables().begin(), GetTables().end(), std::mem_fn(&CTable::IsUploaded))
             == int(std::size(uploadedTables)));
    if (!m_file.isOpen())
        return SyncResult::Failed;
    for (const CUploadedTable& table : uploadedTables) {
        if (table.IsSentBy(login) && !(this->*table.write)(store, login))
            return SyncResult::Failed;
    }
    return m_hasRows ? SyncResult::Success : SyncResult::NotDone;
}

template<class Row, TableNumber Table>
bool CTableUploadFile::WriteTable(CZadeveSqLiteDB& store, const CUserNoQObject& login)
{
    CUploadedTableLite<Row, Table> table(&store);
    if (!table.SelectChanged(login))
        return false;
    Row row;
    int result = table.FetchRow(row);
    if (result == ZnSqLite::Row) {
        m_hasRows = true;
        m_stream << "<Table>\n<Name>" << GetTableName(Table) << "</Name>\n";
        for (; result == ZnSqLite::Row; result = table.FetchRow(row))
            m_rows.WriteRow<Row, Table>(row);
        m_stream << "</Table>\n";
    }
    return result == ZnSqLite::Done;
}

bool CTableUploadFile::Close()
{
    if (!m_file.isOpen())
        return false;
    m_stream << "</Tables>";
    m_stream.flush();
    const bool isWritten = m_stream.status() == QTextStream::Ok && m_file.flush();
    m_file.close();
    return isWritten && m_file.error() == QFile::NoError;
}

bool CTableUploadFile::ConfirmUploadedRows(CZadeveSqLiteDB& store, const CUserNoQObject& login)
{
    const auto save = store.BeginSave();
    for (const CUploadedTable& table : uploadedTables) {
        if (table.IsSentBy(login) && !store.Execute(ChangedRows::GetConfirmStatement(*FindTable(table.number))))
            return false;
    }
    return save->Commit();
}
