#include "model/info/CInfos.h"

#include "model/agenda/CMoreInfoProvider.h"
#include "model/base/Ownership.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoCategory.h"
#include "model/info/CInfoIterator.h"
#include "model/memory/AgendaThread.h"

#include <tuple>

namespace Zadeve {

CInfoOrder CInfoOrder::Of(const CInfo& info, const COleDateTime& start)
{
    const CInfoCategory* category = info.GetCategory();
    return category ? CInfoOrder{start, category->sequence, category->id} : CInfoOrder{start};
}

CInfoOrder CInfoOrder::Of(const CInfo& info)
{
    return Of(info, info.GetStart());
}

bool operator<(const CInfoOrder& a, const CInfoOrder& b)
{
    return std::tie(a.start, a.sequence, a.category) < std::tie(b.start, b.sequence, b.category);
}

CInfos::CInfos(CMoreInfoProvider* provider, QObject* parent) : QObject(parent), m_provider(provider) {}

CInfos::~CInfos()
{
    Clear();
}

CInfos::Entries::const_iterator CInfos::LowerBound(const COleDateTime& start) const
{
    return m_entries.lower_bound(CInfoOrder{start});
}

CInfos::Entries::const_iterator CInfos::UpperBound(const COleDateTime& start) const
{
    return m_entries.upper_bound(CInfoOrder{start, NoID, NoID});
}

CInfo* CInfos::Insert(std::unique_ptr<CInfo> info)
{
    Q_ASSERT(MayUseAgenda());
    const CGuid& id = info->GetRow().globalID;
    if (CInfo* held = m_isMergeMode && !id.IsNull() ? m_byGlobalID.value(id) : nullptr)
        return Merge(held, std::move(info));

    CInfo* const added = info.release();
    KeepForProgram(added);
    m_byGlobalID.insert(id, added);
    if (m_reread)
        m_reread->insert(added);
    Place(added);
    UpdateSeveralDays(added);
    connect(added, &CInfo::StartChanged, this,
        [this, added](const QDateTime& previous) { StartChanged(added, previous); });
    connect(added, &CInfo::EndChanged, this, [this, added] {
        const bool hadSeveralDays = m_severalDayInfos.contains(added);
        UpdateSeveralDays(added);
        // Its place in the order stays, but it may cover other days now.
        if (hadSeveralDays || m_severalDayInfos.contains(added))
            Q_EMIT ItemMoved(added);
    });
    // A list can hide what is finished.
    connect(added, &CInfo::ReadDateChanged, this, [this, added] { Q_EMIT ItemMoved(added); });
    Q_EMIT ItemAdded(added);
    return added;
}

CInfo* CInfos::Merge(CInfo* held, std::unique_ptr<CInfo> fresh)
{
    if (m_reread)
        m_reread->insert(held);
    if (held->IsModified())
        return held;
    const bool wasDeleted = held->IsDeleted();
    held->CopyFrom(fresh.get());
    ReKey(held);
    SetWithdrawn(held, fresh->IsWithdrawn());
    // Lists only follow the infos that they show, and none shows a deleted one.
    if (wasDeleted && !held->IsDeleted())
        Q_EMIT ItemMoved(held);
    return held;
}

void CInfos::BeginReload()
{
    m_reread.emplace();
}

QList<CInfo*> CInfos::EndReload()
{
    QList<CInfo*> missing;
    for (const auto& entry : m_entries) {
        if (!entry.second->IsModified() && !m_reread->contains(entry.second))
            missing.append(entry.second);
    }
    m_reread.reset();
    return missing;
}

void CInfos::SetWithdrawn(CInfo* info, bool isWithdrawn)
{
    if (isWithdrawn == info->IsWithdrawn())
        return;
    info->SetWithdrawn(isWithdrawn);
    Q_EMIT ItemMoved(info);
}

void CInfos::Place(CInfo* info)
{
    const CInfoOrder order = CInfoOrder::Of(*info);
    m_places.insert(info, m_entries.emplace_hint(m_entries.lower_bound(order), order, info));
}

void CInfos::TakeOut(Entries::iterator entry)
{
    for (CInfoIterator* iterator : qAsConst(m_iterators))
        iterator->EntryGoes(entry);
    m_places.remove(entry->second);
    m_entries.erase(entry);
}

void CInfos::ReKey(CInfo* info)
{
    Q_ASSERT(MayUseAgenda());
    const Entries::iterator entry = m_places.value(info);
    const CInfoOrder order = CInfoOrder::Of(*info);
    if (!(order < entry->first) && !(entry->first < order))
        return;
    TakeOut(entry);
    Place(info);
    Q_EMIT ItemMoved(info);
}

void CInfos::StartChanged(CInfo* info, const QDateTime&)
{
    if (!m_places.contains(info))
        return;
    UpdateSeveralDays(info);
    ReKey(info);
}

void CInfos::UpdateSeveralDays(CInfo* info)
{
    const bool isOneDay = info->GetStart().GetDate() == info->GetEnd().GetDate();
    if (isOneDay)
        m_severalDayInfos.removeOne(info);
    else if (!m_severalDayInfos.contains(info))
        m_severalDayInfos.append(info);
}

void CInfos::Clear()
{
    if (m_entries.empty())
        return;
    for (CInfoIterator* iterator : qAsConst(m_iterators))
        iterator->CollectionCleared();
    const Entries gone = std::exchange(m_entries, {});
    m_places.clear();
    m_byGlobalID.clear();
    m_severalDayInfos.clear();
    for (const auto& entry : gone) {
        entry.second->disconnect(this);
        DeleteEntity(entry.second);
    }
    Q_EMIT ItemsRemoved();
}

void CInfos::RemoveDuplicates()
{
    QSet<CGuid> seen;
    for (auto next = m_entries.begin(); next != m_entries.end();) {
        const auto entry = next++;
        CInfo* const info = entry->second;
        const CGuid id = info->GetRow().globalID;
        const int before = seen.size();
        seen.insert(id);
        if (id.IsNull() || seen.size() > before)
            continue;
        TakeOut(entry);
        m_byGlobalID.remove(id, info);
        m_severalDayInfos.removeOne(info);
        info->disconnect(this);
        DeleteEntity(info);
    }
}

bool CInfos::HasCoveringActivity(CInfo* info) const
{
    const COleDateTime& start = info->GetStart();
    for (auto entry = LowerBound(StartOfDay(start)); entry != m_entries.end() && entry->first.start <= start; ++entry) {
        if (entry->second->CoversInfo(info))
            return true;
    }
    return std::any_of(m_severalDayInfos.cbegin(), m_severalDayInfos.cend(),
        [info](CInfo* other) { return other->CoversInfo(info); });
}

void CInfos::readMore()
{
    if (m_provider)
        m_provider->ReadMore();
}

} // namespace Zadeve
