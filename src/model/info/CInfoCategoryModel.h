#pragma once

#include "model/base/CListModel.h"
#include "model/base/CObjectCache.h"
#include "model/info/CInfoCategory.h"

namespace Zadeve {

// Lists the categories that a user can choose from. It keeps no copy, but reads the store's cache at every call. Used
// on the GUI thread.
class CInfoCategoryModel : public CListModel
{
    Q_OBJECT
public:
    enum Roles { Visible = ModelData + 1 };

    // The categories aren't owned and outlive the model.
    CInfoCategoryModel(const CObjectCache<CInfoCategory>& categories, bool isShowDeleted, bool isShowActivities,
        QObject* parent = nullptr);

    QVariant data(const QModelIndex& index, int role) const override;

    // Tells the views that the store has read its categories again. As long as there are as many as before, the views
    // keep their rows, and the focus on one of them.
    void FollowCategories();

protected:
    int CountRows() const override;
    // The category in that row of the model; null when there is no such row.
    CInfoCategory* CategoryAt(int row) const;

private:
    bool IsListed(const CInfoCategory& category) const;

    const CObjectCache<CInfoCategory>& m_categories;
    const bool m_isShowDeleted;
    const bool m_isShowActivities;
    // How many rows there were when the views were last told.
    int m_toldCount = 0;
};

} // namespace Zadeve
