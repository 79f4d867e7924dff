#pragma once

#include "model/info/CBaseInfoFilter.h"

#include <QVector>

namespace Zadeve {

class CShowedInfoCategoryModel;

// Lets the infos of the checked categories pass. Belongs to the model, its parent.
class CInfoConfigurationFilter : public CBaseInfoFilter
{
    Q_OBJECT
public:
    explicit CInfoConfigurationFilter(CShowedInfoCategoryModel* categories);

    bool IsVisible(CInfo* info) override;

private:
    void OnDataChanged(const QVector<int>& roles);

    const CShowedInfoCategoryModel* const m_categories;
};

} // namespace Zadeve
