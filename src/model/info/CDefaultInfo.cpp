#include "model/info/CDefaultInfo.h"

#include "base/core/IsGuiThread.h"
#include "model/info/CInfoCategory.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CLogin.h"

namespace Zadeve {

void CDefaultInfo::Mark()
{
    Q_ASSERT(IsGuiThread());
    m_row.changedMode = ChangedMode::Changed;
    SetModified(true);
}

void CDefaultInfo::SetText(const QString& text)
{
    if (text == m_row.text)
        return;
    m_row.text = text;
    Mark();
    Q_EMIT TextChanged();
}

CInfoCategory* CDefaultInfo::GetCategory() const
{
    return m_row.category.Get();
}

void CDefaultInfo::SetCategory(CInfoCategory* category)
{
    if (category == GetCategory())
        return;
    m_row.category = category;
    Mark();
    Q_EMIT CategoryChanged();
}

void CDefaultInfo::SetDeleted(bool deleted)
{
    if (deleted == IsDeleted())
        return;
    m_row.deleted = deleted ? COleDateTime::Now() : COleDateTime();
    Mark();
    Q_EMIT DeletedChanged();
}

CUser* CDefaultInfo::GetCreator()
{
    if (!m_creator) {
        m_creator = new CUser(this);
        m_creator->SetIdentity(m_row.creator);
    }
    return m_creator;
}

CDefaultInfo* CreateDefaultInfo(CObjectCache<CDefaultInfo, CGuid>& infos, CInfoCategory* category)
{
    auto info = std::make_unique<CDefaultInfo>();
    const CGuid id = CGuid::New();
    info->RawRow().globalID = id;
    info->RawRow().creator = CZadeveData::GetCurrent()->GetLogin()->GetUser()->GetIdentity();
    info->SetCategory(category);
    return infos.Add(id, std::move(info));
}

} // namespace Zadeve
