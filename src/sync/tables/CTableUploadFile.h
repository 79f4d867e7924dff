#pragma once

#include "model/base/CUserNoQObject.h"
#include "sync/SyncResult.h"
#include "sync/tables/CXmlRowWriter.h"

#include <QFile>
#include <QTextStream>

class CZadeveSqLiteDB;

// The file of changed rows that an upload sends. The caller holds the store's upload lock.
class CTableUploadFile
{
public:
    explicit CTableUploadFile(const QString& path);

    // Marks the changed rows as being uploaded and writes them to the file. Returns NotDone when there are none.
    [[nodiscard]] SyncResult WriteChangedTables(CZadeveSqLiteDB& store, const Zadeve::CUserNoQObject& login);
    // False when a part of the file couldn't be written.
    [[nodiscard]] bool Close();
    // Marks the uploaded rows as sent. Call it once the web service has accepted the file.
    [[nodiscard]] static bool ConfirmUploadedRows(CZadeveSqLiteDB& store, const Zadeve::CUserNoQObject& login);

private:
    struct CUploadedTable;
    static const CUploadedTable uploadedTables[];

    template<class Row, TableNumber Table>
    [[nodiscard]] bool WriteTable(CZadeveSqLiteDB& store, const Zadeve::CUserNoQObject& login);

    QFile m_file;
    QTextStream m_stream;
    CXmlRowWriter m_rows{m_stream};
    bool m_hasRows = false;
};
