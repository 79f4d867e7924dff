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

    // Returns NotDone when the service sent an error; the rows before it are written. Returns Failed when the reply
    // can't be read or breaks off; then nothing is written.
    SyncResult Import(const QString& path);

    // The code of the error that the reply held; empty without one.
    const QString& GetErrorCode() const { return m_errorCode; }
    bool IsSignOutCode() const { return m_errorCode == QLatin1String(CReplyReader::SignOutCode); }
    bool IsNoAccessCode() const { return m_errorCode == QLatin1String(CReplyReader::NoAccessCode); }
    const COleDateTime& GetReadDate() const { return m_readDate; }
    // The table's version as the reply gave it; -1 when it gave none.
    int GetVersion() const { return m_version; }
    // True when a row or an option was written.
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

    // True when the reply is complete or holds an error; false when it was cut off. It writes nothing to the store.
    bool IsWhole();
    SyncResult ReadData();
    // Reads the element that has just begun if it is a list, an error, the options or the intervals. Returns no value
    // for any other element.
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
