#pragma once

#include "widgets/trees/CIconList.h"

#include <QTreeWidget>

#include <memory>

// Tells how a state of an item looks.
class CTreeStateProvider
{
public:
    virtual ~CTreeStateProvider() = default;

    virtual bool IsPlain(quint32 state) const = 0;
    virtual Qt::CheckState GetCheckState(quint32 state) const = 0;
    // A transparent one leaves the background.
    virtual QColor GetColor(quint32 state) const = 0;
};

// A tree with lists of icons by type; type 0 holds the normal ones. It owns none of them.
class QTreeWidgetWithImageList : public QTreeWidget
{
    Q_OBJECT
public:
    using QTreeWidget::QTreeWidget;

    CIconList* GetImageList(int type = 0) const;
    // Returns the former one.
    CIconList* SetImageList(CIconList* icons, int type);

    void SetStateProvider(std::unique_ptr<CTreeStateProvider> provider) { m_stateProvider = std::move(provider); }
    void SetItemState(QTreeWidgetItem& item, quint32 state);

private:
    std::vector<CIconList*> m_imageLists;
    std::unique_ptr<CTreeStateProvider> m_stateProvider;
};
