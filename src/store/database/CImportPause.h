#pragma once

class CZadeveSqLiteDB;

// Lets another writer in while a synchronisation has a transaction open on the shared connection. The constructor
// commits what was imported so far, and the destructor begins a new transaction for the import. Whoever creates it must
// hold the write lock.
class CImportPause
{
public:
    explicit CImportPause(CZadeveSqLiteDB& database);
    ~CImportPause();
    CImportPause(const CImportPause&) = delete;
    CImportPause& operator=(const CImportPause&) = delete;

    // False when the import's transaction couldn't be committed, in which case the other writer must not write.
    bool IsPaused() const { return m_isPaused; }

private:
    CZadeveSqLiteDB& m_database;
    const bool m_wasImporting;
    const bool m_isPaused;
};
