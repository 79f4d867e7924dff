#pragma once

#include "model/info/CInfoCategoryModel.h"

#include <QSet>

namespace Zadeve {

class CInfoConfigurationFilter;

// The categories with a check that says whether a view shows their infos. Belongs to the view's configuration. Used on
// the GUI thread.
class CShowedInfoCategoryModel : public CInfoCategoryModel
{
    Q_OBJECT
public:
    explicit CShowedInfoCategoryModel(const CObjectCache<CInfoCategory>& categories, QObject* parent = nullptr);

    QVariant data(const QModelIndex& index, int role) const override;
    bool setData(const QModelIndex& index, const QVariant& value, int role) override;
    Qt::ItemFlags flags(const QModelIndex& index) const override;

    bool IsShown(const CInfoCategory& category) const;
    void SetShown(int row, bool isShown);
    void ShowAll() { SetAllShown(true); }
    void HideAll() { SetAllShown(false); }
    // Hides all categories when all are shown, else shows them all.
    Q_INVOKABLE void toggleAll();

    // The filter is created on first use, as a child of the model.
    CInfoConfigurationFilter* GetInfoFilter();

    // The configuration stores only the exceptions: the ids of categories that are shown by default (IsInSurvey) but
    // were hidden, and of the others that were shown. Setting them notifies the filter.
    const QSet<int>& GetHiddenSurvey() const { return m_hiddenSurvey; }
    const QSet<int>& GetShownOther() const { return m_shownOther; }
    void SetShownCategories(const QSet<int>& hiddenSurvey, const QSet<int>& shownOther);

private:
    void SetAllShown(bool isShown);

    QSet<int> m_hiddenSurvey;
    QSet<int> m_shownOther;
    CInfoConfigurationFilter* m_filter = nullptr;
};

} // namespace Zadeve
