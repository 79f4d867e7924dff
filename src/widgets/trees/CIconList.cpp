#include "widgets/trees/CIconList.h"

#include <QPixmap>

void CIconList::SetSource(const QString& prefix, int size)
{
    m_prefix = prefix;
    m_iconSize = {size, size};
}

QIcon CIconList::GetIcon(int index, int selectedIndex)
{
    if (index < 0)
        return {};
    if (index >= GetCount())
        m_icons.resize(index + 1);
    QIcon& icon = m_icons[index];
    if (icon.isNull()) {
        icon.addPixmap(QPixmap(GetFileName(index)));
        if (selectedIndex != -1)
            icon.addPixmap(QPixmap(GetFileName(selectedIndex)), QIcon::Selected);
    }
    return icon;
}
