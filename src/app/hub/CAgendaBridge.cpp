#include "app/hub/CAgendaBridge.h"

#include "app/hub/CAppData.h"

void CAgendaBridge::RequestUpload()
{
    m_hub.RequestUpload();
}
bool CAgendaBridge::IsUserDataReady() const
{
    return m_hub.IsUserDataReady();
}

Zadeve::CValidItemDate CAgendaBridge::GetReadRange(const Zadeve::CUserNoQObject& user, const COleDateTime& date) const
{
    return m_hub.GetReadRange(user, date);
}

QString CAgendaBridge::GetCommonDataPath() const
{
    return m_hub.GetCommonDataPath();
}
