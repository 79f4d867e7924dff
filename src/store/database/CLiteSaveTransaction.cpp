#include "store/database/CLiteSaveTransaction.h"

#include "store/database/CZadeveSqLiteDB.h"

CLiteSaveTransaction::CLiteSaveTransaction(CZadeveSqLiteDB& database) : m_database(database)
{
    m_database.m_writeLock.lock();
    m_outer = m_database.m_save;
    if (m_outer) {
        m_isBegun = m_outer->IsOpen() && m_database.Run("SAVEPOINT Save;");
    } else {
        m_pause.emplace(database);
        m_isBegun = m_pause->IsPaused() && m_database.Run("BEGIN IMMEDIATE TRANSACTION;");
    }
    m_database.m_save = this;
}

CLiteSaveTransaction::~CLiteSaveTransaction()
{
    if (!m_isEnded)
        End(false);
}

bool CLiteSaveTransaction::IsOpen() const
{
    return m_isBegun && !m_isEnded && m_database.IsInTransaction();
}

bool CLiteSaveTransaction::Commit()
{
    if (m_isEnded)
        return false;
    const bool isCommitted = IsOpen() && m_database.Run(m_outer ? "RELEASE Save;" : "COMMIT;");
    End(isCommitted);
    return isCommitted;
}

void CLiteSaveTransaction::End(bool isCommitted)
{
    if (!isCommitted) {
        if (IsOpen())
            m_database.RunOrWarn(m_outer ? "ROLLBACK TO Save;" : "ROLLBACK;");
        if (m_outer && IsOpen())
            m_database.RunOrWarn("RELEASE Save;");
        for (Zadeve::CModifiedItem* item : m_items)
            item->SetModified(true);
    } else if (m_outer) {
        m_outer->m_items.insert(m_outer->m_items.end(), m_items.begin(), m_items.end());
    }
    m_isEnded = true;
    m_database.m_save = m_outer;
    m_pause.reset();
    m_database.m_writeLock.unlock();
}
