#pragma once

#include "model/info/CBaseInfoFilter.h"
#include "model/info/CInfoIterator.h"

namespace Zadeve {

// The same cursor over the infos that a filter lets pass; without a filter, all.
class CFilteredInfoIterator : public CInfoIterator
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CBaseInfoFilter* infoFilter READ GetInfoFilter WRITE SetInfoFilter)
public:
    using CInfoIterator::CInfoIterator;

    CBaseInfoFilter* GetInfoFilter() const { return m_filter; }
    // Not owned.
    void SetInfoFilter(Zadeve::CBaseInfoFilter* filter) { m_filter = filter; }

    CInfo* GetCurrent() override;
    CInfo* GetNext() override;
    CInfo* GetPrevious() override;

private:
    bool IsPassing(CInfo* info) const { return !m_filter || m_filter->IsVisible(info); }

    QPointer<CBaseInfoFilter> m_filter;
};

} // namespace Zadeve
