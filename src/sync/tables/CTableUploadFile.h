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

    // Takes the changed rows into the upload and writes them. NotDone: there are none.
    [[nodiscard]] SyncResult WriteChangedTables(CZadeveSqLiteDB& store, const Zadeve::CUserNoQObject& login);
    // False when a part of the file couldn't be written.
    [[nodiscard]] bool Close();
    // After the web service took the file: its rows are in step again.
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

