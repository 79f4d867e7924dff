#pragma once

#include "model/info/CBaseInfoFilter.h"
#include "model/info/CInfoIterator.h"

namespace Zadeve {

// A CInfoIterator that skips the infos which its filter hides. Without a filter it skips none.
class CFilteredInfoIterator : public CInfoIterator
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CBaseInfoFilter* infoFilter READ GetInfoFilter WRITE SetInfoFilter)
public:
    using CInfoIterator::CInfoIterator;

    CBaseInfoFilter* GetInfoFilter() const { return m_filter; }
    // The filter isn't owned and may be null.
    void SetInfoFilter(Zadeve::CBaseInfoFilter* filter) { m_filter = filter; }

    CInfo* GetCurrent() override;
    CInfo* GetNext() override;
    CInfo* GetPrevious() override;

private:
    bool IsPassing(CInfo* info) const { return !m_filter || m_filter->IsVisible(info); }

    QPointer<CBaseInfoFilter> m_filter;
};

} // namespace Zadeve
