#pragma once

#include "model/info/CBaseInfoFilter.h"

namespace Zadeve {

class CShownInfosConfiguration;
struct CUserNoQObject;

// Lets the infos pass that a view's configuration shows. It is a child of that configuration.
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
