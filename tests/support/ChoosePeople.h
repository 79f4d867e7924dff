#pragma once

#include <QDateEdit>
#include <QTreeWidget>

// Fills in the last page of the print wizard: ticks the first item that each text names.
inline void ChoosePeople(QWidget& page, const QStringList& texts, const QDate& from, const QDate& to)
{
    for (const QString& text : texts)
        page.findChild<QTreeWidget*>("TREE")
            ->findItems(text, Qt::MatchExactly | Qt::MatchRecursive)
            .at(0)
            ->setCheckState(0, Qt::Checked);
    page.findChild<QDateEdit*>("FROM")->setDate(from);
    page.findChild<QDateEdit*>("TO")->setDate(to);
}
