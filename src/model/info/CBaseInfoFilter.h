#pragma once

#include <QObject>

namespace Zadeve {

class CInfo;

// Decides which infos a view shows. This base class lets all infos pass. Used on the GUI thread.
class CBaseInfoFilter : public QObject
{
    Q_OBJECT
    // The value doesn't matter. A binding that reads this property is evaluated again when the filter changes.
    Q_PROPERTY(bool changed READ IsChanged NOTIFY FilterChanged)
public:
    explicit CBaseInfoFilter(QObject* parent = nullptr) : QObject(parent) {}

    Q_INVOKABLE virtual bool IsVisible(Zadeve::CInfo* info);
    bool IsChanged() const { return true; }

Q_SIGNALS:
    void FilterChanged();
};

} // namespace Zadeve
