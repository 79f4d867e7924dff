#include "store/database/CImportPause.h"

#include "store/database/CZadeveSqLiteDB.h"

CImportPause::CImportPause(CZadeveSqLiteDB& database)
    : m_database(database), m_wasImporting(database.IsThreaded() && database.IsInTransaction()),
      m_isPaused(!m_wasImporting || database.Run("COMMIT;"))
{
}

CImportPause::~CImportPause()
{
    if (m_wasImporting && !m_database.IsInTransaction())
        m_database.RunOrWarn("BEGIN TRANSACTION;");
}
