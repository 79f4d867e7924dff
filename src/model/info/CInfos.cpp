#include "model/info/CInfos.h"

#include "model/agenda/CMoreInfoProvider.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoCategory.h"

#include <tuple>

namespace Zadeve {

CInfoOrder CInfoOrder::Of(const CInfo& info, const COleDateTime& start)
{
    const CInfoCategory* category = info.GetCategory();
    return category ? CInfoOrder{start, category->sequence, category->id} : CInfoOrder{start};
}

CInfoOrder CInfoOrder::Of(const CInfo& info) { return Of(info, info.GetStart()); }

bool operator<(const CInfoOrder& a, const CInfoOrder& b)
{
    return std::tie(a.start, a.sequence, a.category) < std::tie(b.start, b.sequence, b.category);
}

CInfos::CInfos(CMoreInfoProvider* provider, QObject* parent) : QObject(parent), m_provider(provider) {}

CInfos::~CInfos() { Clear(); }

CInfos::Entries::const_iterator CInfos::LowerBound(const COleDateTime& start) const
{
    return m_entries.lower_bound(CInfoOrder{start});
}

void CInfos::Clear()
{
    // BODY
}

void CInfos::readMore()
{
    if (m_provider)
        m_provider->ReadMore();
}

void CInfos::StartChanged(CInfo*, const QDateTime&)
{
    // BODY
}

CInfo* CInfos::Insert(std::unique_ptr<CInfo>)
{
    // BODY
    return nullptr;
}

void CInfos::RemoveDuplicates()
{
    // BODY
}

bool CInfos::HasCoveringActivity(CInfo*) const
{
    // BODY
    return false;
}

} // namespace Zadeve
