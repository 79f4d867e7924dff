#pragma once

#include "store/rows/CLiteAccessor.h"
#include "sync/SyncResult.h"
#include "sync/tables/CXmlRowReader.h"

// Writes what the web service sent into the local store: rows, emptied tables, options and
// intervals. One object for one reply, on the thread that synchronises. Whoever calls it
// owns the transaction.
class CTableImport : private CLiteAccessor
{
public:
    // Null means the program's current store.
    explicit CTableImport(CZadeveSqLiteDB* store = nullptr) : CLiteAccessor(store) {}

    // NotDone: the service sent an error; the rows before it are written. Failed: the reply
    // can't be read or breaks off, and nothing is written.
    SyncResult Import(const QString& path);

    // Of an error; the rest of what the reply tells about itself.
    const QString& GetErrorCode() const { return m_errorCode; }
    bool IsSignOutCode() const { return m_errorCode == QLatin1String(CReplyReader::SignOutCode); }
    const COleDateTime& GetReadDate() const { return m_readDate; }
    // -1 when it has none.
    int GetVersion() const { return m_version; }
    // Something was written.
    bool IsUpdated() const { return m_isUpdated; }

private:
    struct CRowKind;
    static const CRowKind rowKinds[];
    enum class Value { None, ReadDate, Version, ClearTable };

    // Each reads up to the end of the element that began last, and answers false when the
    // reply ends before.
    template<class Row, TableNumber Table> bool ReadRow();
    bool ReadList(const CRowKind& first);
    bool ReadOptions();
    bool ReadOption();
    bool ReadFrequencies();
    void ReadError();

    // Whether the reply goes on to its end, or to an error. Writes nothing.
    bool IsWhole();
    SyncResult ReadData();
    // The element that began, when it has others inside; nothing for any other.
    std::optional<SyncResult> ReadNestedElement();
    void TakeValue(Value value);
    void ClearTable(int number);
    void WriteProperty(int id, const QString& value);

    CReplyReader m_reply;
    CXmlRowReader m_rows{m_reply};
    QString m_errorCode;
    COleDateTime m_readDate;
    int m_version = -1;
    bool m_isUpdated = false;
};
