#include "widgets/trees/QTreeWidgetWithImageList.h"

#include "widgets/trees/CTreeIndex.h"

#include <QLinearGradient>

CIconList* QTreeWidgetWithImageList::GetImageList(int type) const
{
    return type < int(m_imageLists.size()) ? m_imageLists[type] : nullptr;
}

CIconList* QTreeWidgetWithImageList::SetImageList(CIconList* icons, int type)
{
    if (type >= int(m_imageLists.size()))
        m_imageLists.resize(type + 1);
    std::swap(m_imageLists[type], icons);
    return icons;
}

void QTreeWidgetWithImageList::SetItemState(QTreeWidgetItem& item, quint32 state)
{
    item.setData(0, CTreeIndex::ImageRole, state);
    if (!m_stateProvider || m_stateProvider->IsPlain(state))
        return;
    item.setCheckState(0, m_stateProvider->GetCheckState(state));
    const QColor color = m_stateProvider->GetColor(state);
    if (color.alpha() == 0)
        return;
    // The gradient ends abruptly, so that the colour shows as a strip at the check box.
    QLinearGradient strip(5, 0, 28, 0);
    strip.setColorAt(0, color);
    strip.setColorAt(0.999999, color);
    strip.setColorAt(1, Qt::transparent);
    item.setBackground(0, strip);
}
