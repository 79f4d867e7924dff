#pragma once

#include "widgets/trees/CIconList.h"

#include <QTreeWidget>

#include <memory>

// Decides the check mark and colour with which an item's state is shown. A plain state gets neither.
class CTreeStateProvider
{
public:
    virtual ~CTreeStateProvider() = default;

    virtual bool IsPlain(quint32 state) const = 0;
    virtual Qt::CheckState GetCheckState(quint32 state) const = 0;
    // A fully transparent colour leaves the item's background alone.
    virtual QColor GetColor(quint32 state) const = 0;
};

// A tree with icon lists, which it doesn't own. The lists are numbered by type; type 0 holds the items' normal icons.
class QTreeWidgetWithImageList : public QTreeWidget
{
    Q_OBJECT
public:
    using QTreeWidget::QTreeWidget;

    CIconList* GetImageList(int type = 0) const;
    // Returns the list that had this type before, or null.
    CIconList* SetImageList(CIconList* icons, int type);

    void SetStateProvider(std::unique_ptr<CTreeStateProvider> provider) { m_stateProvider = std::move(provider); }
    void SetItemState(QTreeWidgetItem& item, quint32 state);

private:
    std::vector<CIconList*> m_imageLists;
    std::unique_ptr<CTreeStateProvider> m_stateProvider;
};
