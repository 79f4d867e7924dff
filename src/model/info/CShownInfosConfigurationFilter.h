#pragma once

#include "model/info/CBaseInfoFilter.h"

namespace Zadeve {

class CShownInfosConfiguration;
struct CUserNoQObject;

// Lets pass what a view's configuration shows. Belongs to the configuration, its parent.
class CShownInfosConfigurationFilter : public CBaseInfoFilter
{
    Q_OBJECT
public:
    explicit CShownInfosConfigurationFilter(CShownInfosConfiguration* configuration);

    bool IsVisible(CInfo* info) override;

private:
    bool IsCreatorShown(const CInfo& info, const CUserNoQObject& shownUser) const;

    CShownInfosConfiguration* const m_configuration;
};

} // namespace Zadeve
