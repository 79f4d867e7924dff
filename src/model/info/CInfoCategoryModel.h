#pragma once

#include "model/base/CObjectCache.h"
#include "model/info/CInfoCategory.h"

#include <QAbstractListModel>

namespace Zadeve {

// The categories that a user can choose from. Reads the store's at every call. GUI
// thread.
class CInfoCategoryModel : public QAbstractListModel
{
    Q_OBJECT
public:
    enum Roles { Display = Qt::DisplayRole, ModelData = Qt::UserRole, Visible };

    // The categories aren't owned and outlive the model.
    CInfoCategoryModel(const CObjectCache<CInfoCategory>& categories, bool isShowDeleted, bool isShowActivities, QObject* parent = nullptr);

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

protected:
    // The row-th listed category, or null.
    CInfoCategory* CategoryAt(int row) const;

private:
    bool IsListed(const CInfoCategory& category) const;

    const CObjectCache<CInfoCategory>& m_categories;
    const bool m_isShowDeleted;
    const bool m_isShowActivities;
};

} // namespace Zadeve
