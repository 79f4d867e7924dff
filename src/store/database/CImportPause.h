#pragma once

class CZadeveSqLiteDB;

// Other writers share the connection with a synchronisation, and so its transaction. As
// long as this object lives, what was imported so far is on disk and no transaction is
// open; then the import goes on in a new one. Its owner holds the write lock.
class CImportPause
{
public:
    explicit CImportPause(CZadeveSqLiteDB& database);
    ~CImportPause();
    CImportPause(const CImportPause&) = delete;
    CImportPause& operator=(const CImportPause&) = delete;

    // False when the import couldn't be brought to disk: nobody else can write now.
    bool IsPaused() const { return m_isPaused; }

private:
    CZadeveSqLiteDB& m_database;
    const bool m_wasImporting;
    const bool m_isPaused;
};
