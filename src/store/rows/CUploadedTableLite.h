#pragma once

#include "store/rows/CTableLite.h"

// The SQL of an upload: mark the changed rows, select the marked rows, and confirm them once they were sent. The caller
// holds the upload lock from the first SelectChanged to the last MarkUploaded.
namespace ChangedRows {

// The statements that take the changed rows into an upload. In tables whose rows have an owner, a student uploads only
// the student's own rows, and parents upload their own and those of students. What is left waits for its owner or for a
// teacher: rows that somebody else's upload had marked become changed again.
QStringList GetMarkStatements(const CTable& table, const Zadeve::CUserNoQObject& login);
QString GetSelectStatement(const CTable& table);
QString GetConfirmStatement(const CTable& table);

} // namespace ChangedRows

// A table whose local changes are uploaded to the web service.
template<class TableRow, TableNumber Number> class CUploadedTableLite : public CTableLite<TableRow, Number>
{
public:
    using CTableLite<TableRow, Number>::CTableLite;

    // Marks the changed rows and prepares to fetch them. When this fails the upload has to stop, or it would confirm
    // rows that it didn't send.
    [[nodiscard]] bool SelectChanged(const Zadeve::CUserNoQObject& login)
    {
        return MarkChanged(login)
               && ZnSqLite::IsSuccess(this->Select(ChangedRows::GetSelectStatement(*FindTable(Number))));
    }

    [[nodiscard]] bool MarkChanged(const Zadeve::CUserNoQObject& login)
    {
        return this->ExecuteNow(ChangedRows::GetMarkStatements(*FindTable(Number), login));
    }

    // Returns ZnSqLite::Row when it read a row and Done at the end. Any other result has to stop the upload.
    int FetchRow(TableRow& row)
    {
        const int result = this->MoveNext();
        if (result == ZnSqLite::Row)
            this->ReadColumns(row);
        return result;
    }

    // Marks the selected rows as sent. Call it only after the web service accepted all of them.
    [[nodiscard]] bool MarkUploaded()
    {
        return this->ExecuteNow({ChangedRows::GetConfirmStatement(*FindTable(Number))});
    }
};
