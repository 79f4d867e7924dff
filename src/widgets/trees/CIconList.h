#pragma once

#include "base/strings/QCString.h"

#include <QIcon>
#include <QSize>

#include <vector>

// Numbered icons, made on first use from pictures that are named by a prefix and the number (":/PRINTERS/2"). A tree
// that is given the list doesn't take ownership of it.
class CIconList
{
public:
    void SetSource(const QString& prefix, int size);
    QSize GetIconSize() const { return m_iconSize; }

    // An icon is cached, so selectedIndex counts only in the first call for an index.
    QIcon GetIcon(int index, int selectedIndex = -1);
    int GetCount() const { return static_cast<int>(m_icons.size()); }

private:
    QString GetFileName(int index) const { return m_prefix + QString::number(index); }

    std::vector<QIcon> m_icons;
    QCString m_prefix;
    QSize m_iconSize;
};
