#pragma once

#include <QList>
#include <QQmlListProperty>

namespace Zadeve {

// A list property that QML can read but not change. It refers to the list, which must live as long as the owner.
template<class T> QQmlListProperty<T> MakeReadOnlyList(QObject* owner, const QList<T*>& items)
{
    using Property = QQmlListProperty<T>;
    const auto count = [](Property* list) { return static_cast<const QList<T*>*>(list->data)->size(); };
    const auto at = [](Property* list, int index) { return static_cast<const QList<T*>*>(list->data)->value(index); };
    return {owner, const_cast<QList<T*>*>(&items), count, at};
}

} // namespace Zadeve
