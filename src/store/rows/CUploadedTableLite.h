#pragma once

#include "store/rows/CTableLite.h"

// The steps of an upload, on whatever table the description names. The caller holds the
// database's upload lock from the first SelectChanged to the last MarkUploaded.
namespace ChangedRows {

// The statements that take the changed rows into an upload. A student sends only his
// own where rows have an owner; what an upload of somebody else took goes back.
QStringList GetMarkStatements(const CTable& table, const Zadeve::CUserNoQObject& login);
QString GetSelectStatement(const CTable& table);
QString GetConfirmStatement(const CTable& table);

} // namespace ChangedRows

template<class TableRow, TableNumber Number> class CUploadedTableLite : public CTableLite<TableRow, Number>
{
public:
    using CTableLite<TableRow, Number>::CTableLite;

    // Marks the changed rows and gets ready to fetch them. False when one of both failed:
    // the upload has to stop there, or it would confirm rows that it didn't send.
    [[nodiscard]] bool SelectChanged(const Zadeve::CUserNoQObject& login)
    {
        return MarkChanged(login) && ZnSqLite::IsSuccess(this->Select(ChangedRows::GetSelectStatement(*FindTable(Number))));
    }

    [[nodiscard]] bool MarkChanged(const Zadeve::CUserNoQObject& login) { return this->ExecuteNow(ChangedRows::GetMarkStatements(*FindTable(Number), login)); }

    // ZnSqLite::Row as long as it read one, then Done; anything else stops the upload too.
    int FetchRow(TableRow& row)
    {
        const int result = this->MoveNext();
        if (result == ZnSqLite::Row)
            this->ReadColumns(row);
        return result;
    }

    // Only after the web service took all that was selected.
    [[nodiscard]] bool MarkUploaded() { return this->ExecuteNow({ChangedRows::GetConfirmStatement(*FindTable(Number))}); }
};
