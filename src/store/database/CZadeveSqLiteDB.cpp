#include "store/database/CZadeveSqLiteDB.h"

#include "model/backend/CSaveTransaction.h"
#include "store/database/CController.h"

namespace {
CZadeveSqLiteDB* current = nullptr;
}

CZadeveSqLiteDB::CZadeveSqLiteDB()
{
    // BODY
}

CZadeveSqLiteDB::~CZadeveSqLiteDB()
{
    // BODY
    if (current == this)
        current = nullptr;
}

CZadeveSqLiteDB* CZadeveSqLiteDB::GetCurrent() { return current; }
void CZadeveSqLiteDB::SetCurrent(CZadeveSqLiteDB* database) { current = database; }

bool CZadeveSqLiteDB::Open(const QString&)
{
    // BODY
    return false;
}

void CZadeveSqLiteDB::Close()
{
    // BODY
    CSqLiteDB::Close();
}

bool CZadeveSqLiteDB::Execute(const QString&, ZnSqLite::CSqlValues)
{
    // BODY
    return false;
}

std::unique_ptr<Zadeve::CSaveTransaction> CZadeveSqLiteDB::BeginSave()
{
    // BODY
    return nullptr;
}

void CZadeveSqLiteDB::RowSaved(Zadeve::CModifiedItem& item)
{
    // BODY
    item.SetModified(false);
}

int CZadeveSqLiteDB::GetReadSession()
{
    // BODY
    return m_readSession;
}

void CZadeveSqLiteDB::BeginThreaded()
{
    // BODY
}

void CZadeveSqLiteDB::EndThreaded()
{
    // BODY
}

bool CZadeveSqLiteDB::HasError()
{
    // BODY
    return false;
}

void CZadeveSqLiteDB::ResetError()
{
    // BODY
}

void CZadeveSqLiteDB::WaitForExecuter()
{
    // BODY
}
